/*
 * Builds the send families of two chains from one factory, because their controllers offer the
 * same calls. Limits and quotes come from the controller, and a quote's `pay` sends the receiver
 * and amount that were quoted.
 */
import { checkIsPolkadotAddress } from "~/core/addresses";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

type Service = ReturnType<
  typeof VYNController.getWalletPolkadotController | typeof VYNController.getWalletVYNController
>;

/**
 * Takes a getter, not a controller: it is asked at each call, so a missing controller throws there
 * and not while this module loads.
 */
const substrate = (serviceOf: () => Service): SendFamily => ({
  mostDecimals: 3,
  isReceiver: checkIsPolkadotAddress,

  async readLimits({ to }) {
    const wallet = required(serviceOf());
    const [largest, keep, least] = await Promise.all([
      wallet.findLargestPayment(to),
      wallet.findMinimumBalance(),
      to ? wallet.findSmallestPayment(to) : "0",
    ]);
    const { amount, fee } = required(largest);
    // An unread minimum throws here, so that it cannot pass for 0.
    return { fee, most: amount, keep: required(keep), least };
  },

  async quote({ from, to, amount }) {
    const wallet = required(serviceOf());
    const fee = required(await wallet.estimateTransactionFee(to, amount));
    return { fee, pay: (shownFee) => wallet.sendTransaction(to, amount, { from, shownFee }) };
  },
});

export const vyn = substrate(VYNController.getWalletVYNController);

export const polkadot: SendFamily = {
  ...substrate(VYNController.getWalletPolkadotController),
  minimumTexts: "sendTokenPolkadotChainScreen",
};
