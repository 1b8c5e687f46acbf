import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { WebSocket } from "ws";
import type { Network } from "~/chains/catalogue/types";
import type { WalletInfo } from "~/store/wallet/state";
import type { Trouble } from "../../../sandbox/weather";
import { freePort } from "../../../scripts/lib/freePort.mjs";
import type { Permission } from "./tokenCallData";

/**
 * For tests that need real chains: starts the sandbox with these EVM chains, or with all as people have it, on a port of
 * its own. Call it before anything reads the settings.
 */
export async function openWorld(chainIds: number[] | "all" = [1, 56]) {
  // What every browser and phone has, Node 20 lacks.
  Object.assign(globalThis, { WebSocket });
  const url = `http://127.0.0.1:${await freePort()}`;
  process.env.EXPO_PUBLIC_SANDBOX_URL = url;
  // A misconfigured node: the second one of BNB Smart Chain serves Ethereum.
  process.env.EXPO_PUBLIC_BSC_CHAIN_QUICKNODE = `${url}/rpc/1~mistaken`;
  const { startSandbox } = await import("../../../sandbox/main");
  const { stop, end } = await startSandbox(undefined, chainIds === "all" ? undefined : chainIds);

  const setPause = (chainId: number, pauses: boolean) =>
    fetch(`${url}/control/pause/${chainId}`, { method: "PUT", body: String(pauses) });

  async function node(chainId: number, method: string, ...params: unknown[]) {
    const body = JSON.stringify({ jsonrpc: "2.0", id: 1, method, params });
    const response = await fetch(`${url}/control/chain/${chainId}`, { method: "POST", body });
    const { result } = await response.json();
    return result;
  }

  return {
    stop,
    end,
    /** What goes wrong from now on; without arguments, nothing. */
    weather: (...troubles: Trouble[]) =>
      fetch(`${url}/control/weather/`, { method: "PUT", body: JSON.stringify({ troubles }) }),
    /** From now on an EVM chain has no new blocks but those that a test asks for, or one every second again. */
    pauseBlocks: (chainId: number) => setPause(chainId, true),
    resumeBlocks: (chainId: number) => setPause(chainId, false),
    /** An EVM chain's own clock goes four minutes ahead. More than ten in a file, and all its nodes would seem to be stuck. */
    letChainAge: (chainId: number) => node(chainId, "anvil_mine", "0x1", "0xf0"),
    /** Asks a chain's node directly, without the sandbox's weather. */
    node,
    /** A new wallet, on the EVM chains. The sandbox gives it ten coins and a thousand of each token. */
    async newWallet(): Promise<WalletInfo> {
      const { keychainStorage } = await import("~/keys/storedSecrets");
      const privatekey = generatePrivateKey();
      const address = privateKeyToAddress(privatekey);
      await keychainStorage.storageSensitiveWallet(address, JSON.stringify({ mnemonic: "", privatekey }));
      return { address, name: "" } as WalletInfo;
    },
    /** The same on all chains. */
    async newPhraseWallet(network: Network = "mainet"): Promise<WalletInfo> {
      const [{ createPhrase }, { recordOf }, { deriveAddresses }, { keychainStorage }] = await Promise.all([
        import("~/keys/phrase"),
        import("~/keys/walletRecord"),
        import("~/keys/deriveAddresses"),
        import("~/keys/storedSecrets"),
      ]);
      const phrase = createPhrase();
      const wallet = { ...(await deriveAddresses(phrase, network)), name: "" } as WalletInfo;
      await keychainStorage.storageSensitiveWallet(wallet.address, JSON.stringify(await recordOf(phrase)));
      return wallet;
    },
  };
}

/** For tests that are not about the user's agreement. */
export const anyFee = (from: string) => ({ from, shownFee: "1" });
export const anything = (from: string, ...allowances: Permission[]) => ({
  from,
  coins: 10n ** 20n,
  shownFee: 10n ** 18n,
  allowances,
});

export const TICKET = "1_0x0100000000000000000000000000000000000001";
export const SAND = "1_0x0100000000000000000000000000000000000002";
export const USDT = "1_0xdAC17F958D2ee523a2206206994597C13D831ec7";
