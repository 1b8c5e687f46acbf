import { mkdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import { linkProject } from "./build.mjs";
import { run, tool } from "./project.mjs";

const host = "link.tazmi.example";

/** Makes the native projects in a folder, and looks for what `plugins/` has to put into them. */
export async function tryNativeProjects(folder) {
  await mkdir(folder);
  await linkProject(folder);
  const env = { ...process.env, EXPO_PUBLIC_UNIVERSAL_LINK_HOST: host, EXPO_OFFLINE: "1", CI: "1" };
  await mustPass(tool("expo", ["prebuild", "--no-install"], { cwd: folder, env, quiet: true }));

  const find = async (file, text) => {
    const found = text.exec(await readFile(join(folder, file), "utf8"));
    if (!found) throw new Error(`${file} lacks ${text}`);
    return found[1];
  };
  await find("android/app/src/main/AndroidManifest.xml", new RegExp(`android:host="${host}"`));
  await find("ios/VynWallet/VynWallet.entitlements", new RegExp(`applinks:${host}`));
  // Android's own tools are not here, but the first thing that each of its builds runs is.
  const first = await find("android/settings.gradle", /commandLine\("node", "(\S+addQuestion\.js)"\)/);
  await mustPass(run(process.execPath, [first], { cwd: join(folder, "android"), quiet: true }));
}

async function mustPass(command) {
  const { ok, output } = await command;
  if (!ok) throw new Error(output);
}
