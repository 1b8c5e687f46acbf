/*
 * Sends TRX and TRC20 tokens through the Tron controller, and the asset's `address` tells which of
 * the two it is. The form reads limits first; a quote then estimates the entered payment and
 * returns the function that makes it.
 */
import { checkIsTronAddress } from "~/core/addresses";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

const wallet = () => required(VYNController.getWalletTronController());

export const tron: SendFamily = {
  mostDecimals: 3,
  // Nodes refuse a payment to oneself, and tokens at their own contract are lost.
  isReceiver: (text, { asset, from }) => checkIsTronAddress(text) && text !== from && text !== asset.address,

  async readLimits({ asset: { address, decimal }, from, to, balance }) {
    // Only TRX has a `most`: amount and fee come out of the same balance there, whereas a token's
    // fee is paid in TRX.
    if (!address) {
      const { amount, fee } = required(await wallet().findLargestPayment(to));
      return { fee, most: amount };
    }
    // `to` is empty at first, so the token transfer is estimated to oneself.
    return { fee: required(await wallet().estimateTRC20Transfer(to || from, balance, address, decimal)) };
  },

  async quote({ asset: { address, decimal, symbol }, from, to, amount }) {
    if (!address) {
      const fee = required(await wallet().estimateTrxTransfer(to, amount));
      return { fee, pay: (shownFee) => wallet().sendTrx(to, amount, { from, shownFee }) };
    }
    const fee = required(await wallet().estimateTRC20Transfer(to, amount, address, decimal));
    return {
      fee,
      pay: (shownFee) => wallet().sendTRC20(symbol, address, to, amount, decimal, { from, shownFee }),
    };
  },
};
