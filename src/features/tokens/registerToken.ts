import type { ChainRecord, TokenAssetMeta } from "~/chains/catalogue/types";
import { isNonEVMChainId } from "~/core/chainIds";
import { withPlainNames } from "~/core/plainText";
import { readState, staticDispatch } from "~/store/access";
import { addNewSmartContract, getBalanceContract, getPriceAssest } from "~/store/contract/actions";
import { enableChain, enableToken } from "~/store/settingAccount/actions";
import { serviceOf, VYNController } from "~/wallet/controller";

/** A token's record from its own chain; undefined when there is none at the address, or no answer. */
export async function readTokenMeta(address: string, chain: ChainRecord): Promise<TokenAssetMeta | undefined> {
  const { chainId } = chain;
  const reading = isNonEVMChainId(chainId)
    ? serviceOf(chainId)?.getAssetMeta?.(address)
    : VYNController.getContractController()?.getInfoContractAddress(address, chain);
  const meta = await reading;
  return meta ? withPlainNames(meta) : undefined;
}

/** Keeps a token's record, and asks for its balance and price. */
export function registerToken(meta: TokenAssetMeta, chain: ChainRecord) {
  const record = { name: "", description: "", url: "", ...meta };
  staticDispatch(addNewSmartContract(record));
  VYNController.getContractController()?.initContract(record, chain);
  staticDispatch(getBalanceContract(chain.chainId, record.id));
  const { currency } = readState().config;
  if (record.token_id) staticDispatch(getPriceAssest({ currency, assets: [record.token_id] }));
}

/** Shows a token in the main wallet, and its chain, or it would not be seen. */
export function showToken(id: string, chain: ChainRecord) {
  const { info, listWallet } = readState().wallet;
  const all = listWallet.map(({ address }) => address);
  if (!info?.address) return;
  staticDispatch(enableToken(info.address, id, all));
  staticDispatch(enableChain(info.address, chain.rpcUrl));
}
