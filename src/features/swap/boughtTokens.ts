import type { TokenListToken } from "~/data/tokens/tokenList";
import { readTokenMeta, registerToken } from "~/features/tokens/registerToken";
import { readState, saveState, staticDispatch } from "~/store/access";
import { getBalanceContract } from "~/store/contract/actions";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { journal, type Note } from "~/store/journal";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { enableChain, enableToken } from "~/store/settingAccount/actions";
import { hasWallet } from "~/store/wallet/selectors";
import { VYNController } from "~/wallet/controller";
import type { SwapInfo } from "./types";

/** A token that a swap has brought, until the wallet that has bought it shows it. */
interface BoughtNote extends Note {
  kind: "bought";
  wallet: string;
  chainId: number;
  token: TokenListToken;
}

export const boughtNoteOf = ({ wallet, chainId, to }: SwapInfo): BoughtNote => ({
  kind: "bought",
  id: `${wallet} ${constructKey(chainId, to.address)}`,
  wallet,
  chainId,
  token: to,
});

/** Shows the token in its wallet. When no node can tell about the token, the next start tries again. */
export async function showBought(note: BoughtNote) {
  const { wallet, chainId, token } = note;
  if (!hasWallet(readState(), wallet)) return journal.remove(note);
  const chain = VYNController.getWalletController()?.getChain(chainId);
  if (!chain) return;
  const id = constructKey(chainId, token.address);
  if (smartContractSupport(readState())[id]) staticDispatch(getBalanceContract(chainId, id));
  else {
    const meta = await readTokenMeta(token.address, chain);
    if (!meta) return;
    registerToken({ ...meta, name: token.name, logo: token.logoURI }, chain);
  }
  const all = readState().wallet.listWallet.map(({ address }) => address);
  staticDispatch(enableToken(wallet, id, all));
  staticDispatch(enableChain(wallet, chain.rpcUrl));
  // The note is needed until the new state is in storage.
  if (await saveState()) await journal.remove(note);
}

/** After a restart: the app may have ended before the token was shown. */
export async function resumeBought() {
  for (const note of await journal.all<BoughtNote>("bought")) showBought(note);
}
