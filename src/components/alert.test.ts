/*
 * Checks when alerts appear, replace one another or wait, using a bare `ModalWrapper` and fake
 * timers. Each test reads the title on show through the function that `mountHost` returns, and
 * moves the clock by hand between steps.
 */
import type { ReactElement } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { showVYNAlert } from "./alert";
import { ModalWrapper } from "./ModalWrapper";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // The instance is static and would otherwise carry over into the next test.
  ModalWrapper.instance = undefined;
  vi.useRealTimers();
});

/** A host that keeps its state without being drawn. */
function mountHost() {
  const host = new ModalWrapper({});
  // React cannot update a component it never mounted, so changes are merged into the state
  // directly and can be read at once.
  host.setState = (change: unknown) =>
    void Object.assign(host.state, typeof change === "function" ? change(host.state) : change);
  // Gives false while nothing is visible, otherwise the title of the alert.
  return () => host.state.visible && (host.state.children as ReactElement<{ title: string }>).props.title;
}

const alert = (title: string) => showVYNAlert("warning", title, "", "OK");

test("an alert takes the place of what is shown, but of two at once the first stays", () => {
  const shown = mountHost();
  alert("first");
  vi.advanceTimersByTime(50);
  // Only 50 ms after the first, so the two count as simultaneous.
  alert("second");
  vi.advanceTimersByTime(500);
  expect(shown()).toBe("first");

  // By now the first is settled: it is hidden at once, and the third follows within 200 ms.
  alert("third");
  expect(shown()).toBe(false);
  vi.advanceTimersByTime(200);
  expect(shown()).toBe("third");

  // Showing null does not clear the alert at once; it is gone within the next 3000 ms.
  ModalWrapper.show(null, true);
  expect(shown()).toBe("third");
  vi.advanceTimersByTime(3000);
  expect(shown()).toBe(false);
});

test("an alert before there is a place for it is lost without harm", () => {
  alert("too early");
  vi.advanceTimersByTime(100);
  ModalWrapper.hide();
  vi.advanceTimersByTime(100);
  // A host made afterwards starts out empty: the early alert was not kept for it.
  expect(mountHost()()).toBe(false);
});

test("an alert that comes while the lock is shown waits behind it, and not the lock's own one", () => {
  const shown = mountHost();
  ModalWrapper.setAside();
  alert("for the owner");
  vi.advanceTimersByTime(200);
  expect(shown()).toBe(false);
  // The last argument, true, marks the alert as the lock's own, so it does not wait.
  const askFromLock = () =>
    showVYNAlert("warning", "Erase?", "", "OK", undefined, "Cancel", undefined, undefined, true);
  askFromLock();
  vi.advanceTimersByTime(200);
  expect(shown()).toBe("Erase?");
  // The waiting alert is back without the clock moving.
  ModalWrapper.bringBack(true);
  expect(shown()).toBe("for the owner");
  // A finger that is quicker than the lock opens.
  askFromLock();
  vi.advanceTimersByTime(200);
  expect(shown()).toBe(false);
});
