import type { Connection } from "~/chains/account";
import type { Network } from "~/chains/catalogue/types";
import { NonEVMChainId } from "~/core/chainIds";
import { drawKey } from "~/core/texts";
import { buildConfig } from "~/platform/config";
import type { HistoryQuery } from "~/store/reactiveTransaction/paging";
import { SubstrateAccount } from "../substrate/account";
import { SubstrateClient } from "../substrate/client";
import { lookUp, readHistory } from "./history";
import { DECIMALS } from "./units";

const { POLKADOT_CHAIN, ROCOCO_CHAIN } = buildConfig;
const { ONFINALITY_API_KEY, ONFINALITY_API_KEY_2, ONFINALITY_API_KEY_3 } = buildConfig;
const KEYS = [ONFINALITY_API_KEY, ONFINALITY_API_KEY_2, ONFINALITY_API_KEY_3];

/** The nodes of the app's networks. */
export const nodes: Record<Network, SubstrateClient> = {
  mainet: new SubstrateClient(() => `${POLKADOT_CHAIN}?apikey=${drawKey(KEYS)}`),
  testnet: new SubstrateClient(() => `${ROCOCO_CHAIN}?apikey=${drawKey(KEYS)}`),
};

/** A wallet on Polkadot, or on its test network. */
export class PolkadotAccount extends SubstrateAccount {
  constructor(connection: Connection) {
    const { network } = connection;
    super(connection, "addressPolkadot", NonEVMChainId.DOT, {
      network,
      client: nodes[network],
      decimals: async () => DECIMALS[network],
      lookUp: (hash) => lookUp(network, hash),
    });
  }

  readHistory = async (query: HistoryQuery) => readHistory(this.connection.network, await this.address(), query);
}
