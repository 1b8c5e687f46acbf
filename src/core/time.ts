import dayjs from "dayjs";

/** The time in milliseconds, in whole seconds. */
export const thisSecond = () => Math.floor(Date.now() / 1000) * 1000;

// Agreed names that nothing in the app calls

const twoDigits = (n: number) => String(n).padStart(2, "0");

/** 65 → "01:05" */
export const formatsMinuteOptions = (seconds: number) =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(Math.floor(seconds % 60))}`;

/** 65.9 → "01:05", 3725 → "01:02:05" */
export function formatTimePlayer(seconds: number) {
  const whole = Math.trunc(seconds);
  const hours = Math.floor(whole / 3600);
  const rest = formatsMinuteOptions(whole % 3600);
  return hours ? `${twoDigits(hours)}:${rest}` : rest;
}

/** A duration as a time of day counted from midnight: 3725 → "02:05". */
export const formatDuration = (seconds: number, pattern = "mm:ss") =>
  dayjs(new Date(2000, 0, 1, 0, 0, seconds)).format(pattern);
