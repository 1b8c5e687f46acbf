import { isPayable } from "~/chains/cardano/payable";
import { ADDRESS_TYPE, normalizeToAddress } from "~/core/cardanoAddress";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

/** In ADA: the usual fee of a payment, until there is an estimate. */
export const DEFAULT_FEE = "0.171485";

/**
 * In ADA: the least payment that the form accepts, by the kind of the receiver's address. What the ledger demands of
 * each output, tokens included, is computed in `chains/cardano/minAda.ts`.
 */
export const MIN_UTXO: Partial<Record<number, string>> = {
  [ADDRESS_TYPE.SHELLY]: "1",
  [ADDRESS_TYPE.BYRON]: "1.1",
  [ADDRESS_TYPE.BASE16]: "1",
};
export const DEFAULT_MIN_UTXO = "1";

const wallet = () => required(VYNController.getWalletCardanoController());

export const cardano: SendFamily = {
  isReceiver(text, { from }) {
    const [receiver, own] = [text, from].map((address) => normalizeToAddress(address)?.address);
    return receiver !== undefined && own !== undefined && isPayable(receiver, own);
  },

  async readLimits({ to }) {
    const least = MIN_UTXO[normalizeToAddress(to)?.type ?? 0] ?? DEFAULT_MIN_UTXO;
    const { amount, fee } = (await wallet().findLargestPayment(to)) ?? { fee: DEFAULT_FEE };
    return { fee, most: amount, least };
  },

  async quote({ from, to, amount }) {
    const fee = required(await wallet().estimateFee(to, amount));
    return { fee, pay: (shownFee) => wallet().sendAda(to, amount, { from, shownFee }) };
  },
};
