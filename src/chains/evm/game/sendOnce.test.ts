import { beforeEach, expect, test, vi } from "vitest";
import type { Outcome } from "~/payments/types";
import { journal } from "~/store/journal";
import type { EvmSigner } from "../sending/signer";
import type { IAppWallet } from "../wallet";
import { type GameRequest, sendOnce } from "./sendOnce";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
beforeEach(() => journal.replace());

const claim = { game: "Pivora", chainId: 56, wallet: "0xMe", epoch: 7, act: "claim" } as const;

test.each<[string, Outcome, number]>([
  ["what the contract refuses in its block is paid for twice at most", { status: "failed", blockTime: 1 }, 2],
  ["what was lost on its way has cost nothing, and is sent again", { status: "failed" }, 5],
])("%s", async (_what, outcome, times) => {
  let sent = 0;
  const signer = {
    inTurn: (act: () => Promise<string>) => act(),
    signTransaction: async () => ({ hash: `0x${++sent}`, raw: "0x", from: "0xMe", chainId: 56, nonce: sent }),
    submit: async () => {},
  } as unknown as EvmSigner;
  const service = { waitFor: async () => outcome } as unknown as IAppWallet;
  for (let tries = 0; tries < 5; tries++) {
    const trying = sendOnce(
      service,
      signer,
      claim,
      async () => ({}) as GameRequest,
      () => true,
    );
    await expect(trying).rejects.toThrow();
  }
  expect(sent).toBe(times);
});
