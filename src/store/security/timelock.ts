/** How long the app may stay out of sight before it locks, in milliseconds. */
export enum TIMELOCK {
  immediate = 0,
  oneMinute = 60_000,
  fiveMinutes = 300_000,
  oneHour = 3_600_000,
  fiveHours = 18_000_000,
}

/** In the order in which they are offered. */
export const delays = [
  { delay: TIMELOCK.immediate, label: "autoLockScreen.immediate" },
  { delay: TIMELOCK.oneMinute, label: "autoLockScreen.lockOneMinuteLable" },
  { delay: TIMELOCK.fiveMinutes, label: "autoLockScreen.lockFiveMinutesLable" },
  { delay: TIMELOCK.oneHour, label: "autoLockScreen.lockOneHourLable" },
  { delay: TIMELOCK.fiveHours, label: "autoLockScreen.lockFiveHoursLable" },
] as const;

/** A delay from elsewhere reads like the strictest one, and still holds. */
export const labelOfDelay = (ms: number) =>
  delays.find(({ delay }) => delay === ms)?.label ?? "autoLockScreen.immediate";
