/*
 * Turns a listed token on or off for the main wallet, working on the store directly so that it can
 * be called outside of components. Bringing a token first stores what the list knows, shows it,
 * and then asks the chain for the rest; hiding only disables it for the wallet's address. Both
 * report an analytics event.
 */
import { ChainId } from "~/core/chainIds";
import { readTokenMeta, registerToken, showToken } from "~/features/tokens/registerToken";
import { getMixpanelAddress, MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { readState, staticDispatch } from "~/store/access";
import { addNewSmartContract } from "~/store/contract/actions";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { disableToken } from "~/store/settingAccount/actions";
import type { ListedToken } from "./useTokenSearch";

/** The maker's token is listed on the market under an earlier name. */
export const nameOf = (name: string) => (name.toLowerCase().includes("norvane") ? "VYN Network" : name);

/**
 * A token without a chain is still reported, with its address in lower case and no chain id.
 */
const eventOf = ({ chain_info, token_id, symbol }: ListedToken) => ({
  chainId: chain_info?.chainId,
  asset: chain_info ? getMixpanelAddress(chain_info.chainId, token_id) : token_id.toLowerCase(),
  assetSymbol: symbol,
});

export function hideToken(token: ListedToken) {
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.ImportTokenDectivate, eventOf(token));
  // Disabling is kept per wallet address, so without a wallet there is nothing to store.
  const wallet = readState().wallet.info?.address;
  if (wallet) staticDispatch(disableToken(wallet, token.id));
}

/** Shows a token with its chain, at once; what its contract says of itself follows. */
export async function bringToken(token: ListedToken) {
  const { id, token_id, chain_info: chain, logo } = token;
  if (!chain) return;
  // A token that is already supported keeps its record; only an unknown one gets this provisional
  // entry, which carries no decimals.
  if (!smartContractSupport(readState())[id]) {
    const coin = chain.chainId === ChainId.BASE ? chain.chainId : chain.coin_type;
    const first = { chainId: chain.chainId, token_id: `c${coin}_t${token_id}` };
    // The id is chain and address joined by "_": "1_0x2260…" gives "0x2260…". Without a "_",
    // `indexOf` gives -1 and the whole id is kept.
    const address = id.slice(id.indexOf("_") + 1);
    const words = { symbol: token.symbol, name: nameOf(token.name), description: "", url: "" };
    staticDispatch(addNewSmartContract({ id, address, ...words, ...first, logo }));
  }
  showToken(id, chain);
  // It may not have answered the last time.
  if (!readState().contract.smartContract[id]) {
    const meta = await readTokenMeta(token_id, chain);
    // Logo and name come after the spread, so the list's values win over the contract's. Without
    // an answer the provisional entry stays, and the next call asks again.
    if (meta) registerToken({ ...meta, logo, name: nameOf(token.name) }, chain);
  }
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.ImportTokenActivate, eventOf(token));
}
