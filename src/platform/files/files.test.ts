/*
 * Takes a picture through moving, showing and removing on the phone's side and the browser's,
 * which must give the same answers. The phone's disk is a set of addresses that picking fills and
 * the mocked File changes; the browser's side gets its store from the testing keyval. A second
 * test is for the browser alone, where a picture must outlive the address it came from.
 */
import { expect, test, vi } from "vitest";
import type { Files } from "./api";

/**
 * Vitest lifts `vi.mock` above the imports, so the disk that its factory uses has to be lifted
 * too.
 */
const phone = vi.hoisted(() => ({ disk: new Set<string>() }));

vi.mock("idb-keyval", () => import("../testing/keyval"));
vi.mock("expo-file-system", () => {
  class File {
    constructor(readonly uri: string) {}
    get exists() {
      return phone.disk.has(this.uri);
    }
    async move(to: File, { overwrite }: { overwrite: boolean }) {
      // The target goes before the source is looked for. With a missing source the next line
      // throws, and by then the target is lost.
      if (overwrite) phone.disk.delete(to.uri);
      this.delete();
      phone.disk.add(to.uri);
    }
    delete() {
      if (!phone.disk.delete(this.uri)) throw new Error("No such file");
    }
  }
  return { File, Directory: class {} };
});

const folder = "file:///documents/AvatarPath";
const pickOnPhone = () => {
  phone.disk.add("file:///cache/photo.jpg");
  return "file:///cache/photo.jpg";
};
const pickInBrowser = () => URL.createObjectURL(new Blob(["a face"]));

test.each([
  ["phone", "./index.ts", pickOnPhone],
  ["browser", "./index.web.ts", pickInBrowser],
])("%s: a picked picture is kept under its new name, and no failure costs another", async (_, side, pick) => {
  const { files }: { files: Files } = await import(side);
  const [me, us, nobody] = ["me", "us", "nobody"].map((name) => `${folder}/${name}.jpg`) as [string, string, string];
  expect(await files.move(pick(), me)).toBe(true);
  expect(await files.move(me, us)).toBe(true);
  expect(await files.url(me)).toBeUndefined();

  const shown = await files.url(us);
  expect(shown).toBeTruthy();
  // The source does not exist. The move must say so and leave "us" alone, which the last look at
  // its url proves.
  expect(await files.move(nobody, us)).toBe(false);
  expect(await files.move(us, us)).toBe(true);
  expect(await files.url(us)).toBeTruthy();

  expect(await files.remove(us)).toBe(true);
  expect(await files.url(us)).toBeUndefined();
});

test("a browser shows what was picked after the picker has let go of it", async () => {
  const { files }: { files: Files } = await import("./index.web.ts" as string);
  const picked = pickInBrowser();
  await files.move(picked, `${folder}/me.jpg`);
  // From here on the picker's address is dead, so the text can only come from the copy that `move`
  // stored.
  URL.revokeObjectURL(picked);
  expect(await (await fetch((await files.url(`${folder}/me.jpg`)) ?? "")).text()).toBe("a face");
});
