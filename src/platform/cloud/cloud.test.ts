/*
 * Puts the phone's and the browser's cloud through the same steps, each over a replaced storage
 * library. The phone's fake also plays iOS's placeholder files, so that the last test can follow a
 * download.
 */
import { expect, test, vi } from "vitest";
import type { Cloud } from "./api";

vi.mock("react-native", () => ({ Platform: { OS: "ios" } }));
vi.mock("idb-keyval", () => import("../testing/keyval"));
vi.mock("react-native-cloud-storage", () => {
  // A folder is a key with the value undefined, a file one with its text. The map outlives a test,
  // hence the second test's own folder.
  const entries = new Map<string, string | undefined>();
  const found = (path: string) => {
    if (!entries.has(path)) throw new Error("not found");
    return path;
  };
  return {
    CloudStorageScope: { Documents: "documents" },
    CloudStorage: {
      exists: async (path: string) => entries.has(path),
      mkdir: async (path: string) => void entries.set(path, undefined),
      writeFile: async (path: string, text: string) => {
        found(path.slice(0, path.lastIndexOf("/")));
        entries.set(path, text);
      },
      readFile: async (path: string) => entries.get(found(path)),
      triggerSync: async (path: string) => {
        const waiting = found(path.replace("main.json", ".main.json.icloud"));
        // The file arrives later, so `fetchFile` misses it at its first check and has to look
        // again.
        setTimeout(() => {
          entries.delete(waiting);
          entries.set(path, "{}");
        });
      },
      readdir: async (folder: string) => {
        found(folder);
        // For "/Backup", the path "/Backup/main.json" splits into "" and "main.json"; the folder's
        // own key has no second part and drops out.
        return [...entries.keys()].flatMap((path) => path.split(`${folder}/`)[1] ?? []);
      },
    },
  };
});

const sides = { phone: "./index.ts", browser: "./index.web.ts" };

test.each(Object.entries(sides))("%s: a document is written, listed and read back", async (_, side) => {
  const { cloud }: { cloud: Cloud } = await import(side);
  expect(await cloud.exists("/Backup/main.json")).toBe(false);
  expect(await cloud.read("/Backup/main.json")).toBeUndefined();

  await cloud.makeFolder("/Backup");
  expect(await cloud.write("/Backup/main.json", "{}")).toBe(true);
  // Checked after the write, since a browser's folder exists only through its files.
  expect(await cloud.exists("/Backup")).toBe(true);
  expect(await cloud.list("/Backup")).toEqual(["main.json"]);
  expect(await cloud.read("/Backup/main.json")).toBe("{}");
});

test("a new iPhone reads what an earlier one has saved", async () => {
  const { cloud }: { cloud: Cloud } = await import(sides.phone);
  await cloud.makeFolder("/Earlier");
  await cloud.write("/Earlier/.main.json.icloud", "");
  expect(await cloud.list("/Earlier")).toEqual(["main.json"]);
  // True through the placeholder alone: nothing is downloaded before `read`.
  expect(await cloud.exists("/Earlier/main.json")).toBe(true);
  expect(await cloud.read("/Earlier/main.json")).toBe("{}");
});
