import { DEFAULT_FEE, DEFAULT_MIN_UTXO, MIN_UTXO } from "~/chains/cardano/constants";
import { isPayable } from "~/chains/cardano/payable";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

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
