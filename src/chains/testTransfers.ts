import { vi } from "vitest";
import { stopFollowing } from "~/payments/submitAndFollow";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import type { ChainService } from "./chainService";

interface Side {
  app: Awaited<ReturnType<typeof createTestStore>>;
  info: WalletInfo;
  wallet: Pick<ChainService, "resumePayment">;
}

/** For tests of a chain family's service: what the app says of the wallet's transfers. `now` gives what a test has at hand. */
export function watchTransfers(chainId: number, now: () => Side) {
  /** By id, those of the coin and of all tokens. */
  const transfers = (): Record<string, TrackedTransaction> => {
    const { app, info } = now();
    return Object.assign(
      {},
      ...Object.values(app.store.getState().reactiveTransaction.transactions[info.address] ?? {}),
    );
  };

  /** A transfer once the chain has decided. */
  const settled = (sent: { transactionHash: string } | null) =>
    vi.waitFor(
      () => {
        const transfer = transfers()[sent?.transactionHash ?? ""];
        if (transfer?.status === "pending") throw new Error("Still pending");
        return transfer;
      },
      { timeout: 20_000, interval: 100 },
    );

  /** What the app says of a transfer when it starts so many minutes from now. */
  async function statusIn(minutes: number, hash = "") {
    const { info, wallet } = now();
    stopFollowing(chainId);
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + minutes * 60_000 });
    await wallet.resumePayment({ wallet: info.address, chainId }, hash);
    vi.useRealTimers();
    return transfers()[hash]?.status;
  }

  return { transfers, settled, statusIn };
}
