/*
 * Runs `useSending` in mounted forms that share the one payment stage of the app. The first test
 * holds a payment open and tries to send another from both forms; the second has a payment refused
 * and repeats it in the same form.
 */
import { useEffect } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { Refusal, type SendResult } from "~/payments/refusal";
import { mount } from "~/platform/testing/mount";
import { useSending } from "./useSending";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const closings: (() => void)[] = [];
// Runs after a failed test, too. `splice(0)` empties the list, so no form is closed twice.
afterEach(() => {
  for (const close of closings.splice(0)) close();
});

/** Opens a form. Gives what its hook returns by now. */
async function openForm() {
  let newest: ReturnType<typeof useSending> | undefined;
  function Form() {
    const sending = useSending();
    useEffect(() => {
      newest = sending;
    });
    return null;
  }
  closings.push(mount(<Form />));
  // `newest` is set by an effect, after the first render. Throwing makes `waitFor` try again until
  // then.
  return vi.waitFor(() => {
    if (!newest) throw new Error("Not drawn yet");
    return () => newest as NonNullable<typeof newest>;
  });
}

const paymentBy = (pay: () => Promise<SendResult>) => ({ chainId: 1, shownFee: "0.01", pay, tellFailure() {} });

test("while a payment is being sent, no form sends another one, whatever else fails meanwhile", async () => {
  const [form, reopened] = [await openForm(), await openForm()];
  // Replaced by the resolver once `pay` runs, which leaves the payment pending until the test
  // calls it.
  let finish = (_: SendResult) => {};
  const first = form().send(paymentBy(() => new Promise((done) => (finish = done))));
  const paySecond = vi.fn(async () => ({ transactionHash: "0x2" }));
  const second = paymentBy(paySecond);
  // A fee that a second press has asked for could not be read.
  form().showFailure();
  // Both are turned away by the shared stage, before their `pay` is called.
  for (const { send } of [form(), reopened()]) expect(await send(second)).toBeUndefined();
  const shown = () => [form(), reopened()].map(({ popup }) => popup.status);
  // The failure set above stays hidden, because a running payment comes before it in the status.
  await vi.waitFor(() => expect(shown()).toEqual(["progress", "progress"]));
  // Whoever opens a form meanwhile can leave it again.
  expect([form(), reopened()].map(({ popup }) => popup.isOwn)).toEqual([true, false]);

  finish({ transactionHash: "0x1" });
  expect(await first).toBe("0x1");
  // Its own form is closing, and a double tap may still reach it.
  expect(await form().send(second)).toBeUndefined();
  expect(paySecond).not.toHaveBeenCalled();
  // The first form remembers its success and stays at "progress"; the other one follows the shared
  // stage back to "none" and shows "start".
  await vi.waitFor(() => expect(shown()).toEqual(["progress", "start"]));
  expect(await reopened().send(second)).toBe("0x2");
});

test("a refused payment is told with its reason, and can be tried again", async () => {
  const form = await openForm();
  const reason = { message: "sendTokenScreen.earlierMayArrive", context: {} } as const;
  const refuse = () => Promise.reject(new Refusal("An equal payment may still arrive", reason));
  expect(await form().send(paymentBy(refuse))).toBeUndefined();
  await vi.waitFor(() => expect(form().popup).toMatchObject({ status: "error", error: reason }));
  // A failure sets the stage back to "none" and does not mark the form as sent, so the same form
  // may send again.
  expect(await form().send(paymentBy(async () => ({ transactionHash: "0x1" })))).toBe("0x1");
});
