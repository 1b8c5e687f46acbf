import { expect, test, vi } from "vitest";
import { lookUp } from "./knownNames";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

test("a name whose address was removed leads nowhere, and a silent node removes none", async () => {
  const find = vi.fn<() => Promise<string | undefined>>();
  const ask = (anew?: boolean) => lookUp("1_sandy.eth", "address", find, anew);
  find.mockResolvedValueOnce("0x48");
  expect(await ask()).toBe("0x48");
  find.mockRejectedValue(new Error("No node answers"));
  await expect(ask(true)).rejects.toThrow("No node answers");
  expect(await ask()).toBe("0x48");
  find.mockResolvedValueOnce(undefined);
  expect(await ask(true)).toBeUndefined();
  expect(await ask()).toBeUndefined();
});
