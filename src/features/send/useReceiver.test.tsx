/*
 * Mounts `useReceiver` in a bare component and replaces the name lookup of `evm`, so that each
 * test decides what the first look and the look with `anew` find. The tests cover the check right
 * before a payment, names without an address, and a repeated entry.
 */
import { expect, test, vi } from "vitest";
import { DisputedName } from "~/chains/knownNames";
import { showVYNAlert } from "~/components/alert";
import { mount } from "~/platform/testing/mount";
import { createTestStore } from "~/store/testStore";
import { evm } from "./families/evm";
import { useReceiver } from "./useReceiver";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
vi.mock("~/components/alert", () => ({ showVYNAlert: vi.fn() }));

/**
 * Digits only: a checksum changes the case of letters, so these come back from the hook just as
 * they are written.
 */
const [SHOWN, OTHER] = ["0x4800000000000000000000000000000000000077", "0x4800000000000000000000000000000000000088"];

/** A form with this receiver in it. */
async function enter(text: string) {
  let receiver: ReturnType<typeof useReceiver> | undefined;
  function Screen() {
    receiver = useReceiver({ chainId: 1 }, OTHER);
    return null;
  }
  const close = mount(<Screen />);
  await vi.waitFor(() => expect(receiver).toBeDefined());
  receiver?.setText(text);
  // A function, because each render assigns a new result; a value returned here would stay at the
  // state before the text was set.
  return { receiver: () => receiver as NonNullable<typeof receiver>, close };
}

// The columns after the name: what the second look finds, what `isStillRight` returns, and the
// address and fault on screen afterwards. A failed read keeps the address, and a disputed name
// drops it.
test.each([
  ["is the same", async () => SHOWN, true, SHOWN, undefined],
  ["cannot be read", () => Promise.reject(new Error("No node answers")), true, SHOWN, undefined],
  ["is another one", async () => OTHER, false, OTHER, undefined],
  ["was removed", async () => undefined, false, undefined, undefined],
  ["is disputed", () => Promise.reject(new DisputedName()), false, undefined, "nameIsDisputed"],
])("right before a payment by name, when its address %s", async (_, findAnew, isRight, address, nameFault) => {
  await createTestStore({ state: {} });
  const names = evm.names as NonNullable<typeof evm.names>;
  // The form's first look gets SHOWN, so only `isStillRight`, which passes `anew`, reaches
  // `findAnew`.
  vi.spyOn(names, "findAddress").mockImplementation(async (_name, _chainId, anew) => (anew ? findAnew() : SHOWN));
  vi.mocked(showVYNAlert).mockClear();
  const { receiver, close } = await enter("sandy.eth");
  await vi.waitFor(() => expect(receiver().address).toBe(SHOWN));
  expect(await receiver().isStillRight()).toBe(isRight);
  // The entry stays the same, so no new lookup overwrites the answer that the check has set.
  await vi.waitFor(() => expect(receiver()).toMatchObject({ address, nameFault }));
  expect(showVYNAlert).toHaveBeenCalledTimes(isRight ? 0 : 1);
  close();
});

test.each([
  ["nobody has", async () => undefined, undefined],
  ["nobody could read", () => Promise.reject(new Error("No node answers")), "nameIsUnread"],
  ["is disputed", () => Promise.reject(new DisputedName()), "nameIsDisputed"],
])("a name that %s is called just that", async (_, read, fault) => {
  await createTestStore({ state: {} });
  const names = evm.names as NonNullable<typeof evm.names>;
  // Without `anew` a failure counts as "not found".
  vi.spyOn(names, "findAddress").mockImplementation(async (_name, _chainId, anew) => (anew ? read() : undefined));
  const { receiver, close } = await enter("nobody.eth");
  // `isWrong` stays false while the name is being looked up, so this waits for the answer.
  await vi.waitFor(() => expect(receiver()).toMatchObject({ isWrong: true, address: undefined }));
  expect(receiver().nameFault).toBe(fault);
  close();
});

test("whoever enters the same name again has it looked up again", async () => {
  await createTestStore({ state: {} });
  const names = evm.names as NonNullable<typeof evm.names>;
  const find = vi.spyOn(names, "findAddress").mockRejectedValue(new Error("No node answers"));
  const { receiver, close } = await enter("sandy.eth");
  await vi.waitFor(() => expect(receiver().nameFault).toBe("nameIsUnread"));
  find.mockResolvedValue(SHOWN);
  // The text is equal but the entry is a new object, which makes the effect run again and discards
  // the old fault.
  receiver().setText("sandy.eth");
  await vi.waitFor(() => expect(receiver()).toMatchObject({ address: SHOWN, nameFault: undefined }), 2000);
  close();
});
