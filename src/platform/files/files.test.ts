import { expect, test, vi } from "vitest";
import { files } from ".";

vi.mock("idb-keyval", () => import("../testing/keyval"));

test("a browser keeps a picked picture under its new name and shows it", async () => {
  const picked = URL.createObjectURL(new Blob(["a face"]));
  expect(await files.move(picked, "file:///documents/AvatarPath/me.jpg")).toBe(true);
  URL.revokeObjectURL(picked);

  expect(await files.move("file:///documents/AvatarPath/me.jpg", "file:///documents/AvatarPath/us.jpg")).toBe(true);
  expect(await files.url("file:///documents/AvatarPath/me.jpg")).toBeUndefined();
  const shown = await files.url("file:///documents/AvatarPath/us.jpg");
  expect(await (await fetch(shown ?? "")).text()).toBe("a face");
  expect(await files.move("file:///documents/AvatarPath/nobody.jpg", "file:///documents/AvatarPath/us.jpg")).toBe(
    false,
  );
  expect(await files.url("file:///documents/AvatarPath/us.jpg")).toBe(shown);
});
