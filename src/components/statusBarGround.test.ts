/*
 * Plays a form, a sheet over it and a lock screen against one painted colour.
 */
import { expect, test } from "vitest";
import { holdGround } from "./statusBarGround";

test("the status bar follows what is shown, over sheets that close and screens that change places", () => {
  let bar = "";
  const show = (color: string) =>
    holdGround(color, (painted) => {
      bar = painted;
    });
  const leaveForm = show("dark");
  const closeSheet = show("white");
  closeSheet();
  expect(bar).toBe("dark");
  // A new screen comes before the old one has gone.
  const leaveLock = show("white");
  // The older entry leaves from the middle: white is still the newest and is painted again.
  leaveForm();
  expect(bar).toBe("white");
  show("dark");
  leaveLock();
  expect(bar).toBe("dark");
});
