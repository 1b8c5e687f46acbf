import { reloadAppAsync } from "expo";
import { timeoutPromise } from "~/core/async";
import { attempt } from "../attempt";
import type { Restart } from "./api";
import { lastRestart } from "./lastRestart";

const openedAt = Date.now();

export const restart: Restart = {
  async app() {
    // An app that is offline from the start has not followed the link that opened it: the next start does.
    const isFollowed = Date.now() - openedAt > 60_000;
    // Storage that does not answer is a reason for a restart, and must not prevent it.
    if (isFollowed) await timeoutPromise(lastRestart.note(), 500);
    void attempt(() => reloadAppAsync());
  },
};
