import type { Connection } from "~/chains/account";
import { byChainId } from "~/chains/catalogue/all";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { NonEVMChainId } from "~/core/chainIds";
import { encryptMemo } from "~/keys/memoCipher";
import type { ChainMemo } from "~/payments/memos";
import { buildConfig } from "~/platform/config";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import { SubstrateAccount } from "../substrate/account";
import { SubstrateClient } from "../substrate/client";
import { bytesOf } from "../substrate/runtime";
import { coin } from "./coin";
import { lookUp, readHistory } from "./history";

/** The number under which the VYN chain keeps a chain's transfer memos. Chains without one have no memos. */
export const MEMO_CHAIN_ID = byChainId(({ memoId }) => memoId);

/** One node for both networks of the app: the main network does not list the chain, but stores its memos there. */
export const node = new SubstrateClient(() => buildConfig.VYN_CHAIN);

export async function readDecimals(): Promise<number> {
  coin.decimals = (await node.chainProperties()).decimals;
  return coin.decimals;
}

/** A wallet on the VYN chain, where the memos of its payments on all chains are stored. */
export class VYNAccount extends SubstrateAccount {
  constructor(connection: Connection) {
    super(connection, "addressVYN", NonEVMChainId.VYC, {
      client: node,
      decimals: readDecimals,
      lookUp: (hash) => lookUp(connection.wallet, hash),
    });
  }

  readHistory = async (query: HistoryQuery) => readHistory(this.connection.wallet, await readDecimals(), query);

  /** As it is stored: encrypted for the two addresses. Null when there is none. */
  async readMemo(chainId: number, hash: string): Promise<ChainMemo | null> {
    const number = MEMO_CHAIN_ID[chainId];
    if (number === undefined) return null;
    const { key, read } = (await node.runtime()).storage("Memo", "Memo", number, bytesOf(hash));
    const stored = await node.stored(key);
    const content = stored && read(stored).content?.asText();
    return content ? { content } : null;
  }

  /** Costs the wallet a fee on the VYN chain. */
  writeMemo = (chainId: number, hash: string, memo: string, from: string, to: string) =>
    this.oneByOne(async () => {
      const number = MEMO_CHAIN_ID[chainId];
      // Another wallet may be connected by now: it must not pay for this memo.
      const isOwn = getWalletAddress(chainId, this.connection.wallet)?.toLowerCase() === from.toLowerCase();
      if (number === undefined || !isOwn || (await this.readMemo(chainId, hash))) return;

      const content = encryptMemo(memo, from, to);
      const [ground, birth] = await Promise.all([this.readGround(), node.finalized()]);
      const call = ground.runtime.call("Memo", "create", number, ...[hash, content, from, to].map(bytesOf));
      await node.submit((await this.sign(ground, call, birth)).bytes);
    });
}
