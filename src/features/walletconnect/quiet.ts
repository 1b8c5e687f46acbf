import type { SignClient } from "@walletconnect/sign-client";

const nothing = () => {};

/** For the sign client, which would write down each step. Its failures come as exceptions, too. */
export const quiet = {
  level: "silent",
  ...Object.fromEntries(["trace", "debug", "info", "warn", "error", "fatal"].map((level) => [level, nothing])),
  child: () => quiet,
  bindings: () => ({ context: "" }),
} as unknown as Exclude<NonNullable<Parameters<typeof SignClient.init>[0]>["logger"], string>;
