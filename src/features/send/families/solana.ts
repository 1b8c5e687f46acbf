/*
 * Sends SOL and SPL tokens through the Solana controller; a filled `address` in the asset chooses
 * the token path. `readLimits` serves the form while it is being filled in, and `quote` binds
 * receiver and amount into the `pay` that it returns.
 */
import { SOL_MINIMUM_ACCOUNT_BALANCE } from "~/chains/solana/minimumBalance";
import { checkIsSolanaAddress } from "~/core/addresses";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

const wallet = () => required(VYNController.getWalletSolanaController());

export const solana: SendFamily = {
  minimumTexts: "sendTokenSolanaChainScreen",
  mostDecimals: 3,
  isReceiver: checkIsSolanaAddress,

  names: {
    // A secret that was pasted by mistake must not leave the device.
    isName: (text) => /^[^\s.]+(\.[^\s.]+)*\.sol$/i.test(text),
    findAddress: (name, _chainId, anew) => wallet().resolveENS(name, anew),
    findName: (address) => wallet().resolveAddressToDomain(address),
  },

  async readLimits({ asset: { address, decimal: decimals }, from, to, balance }) {
    const keep = SOL_MINIMUM_ACCOUNT_BALANCE;
    // Until a receiver is entered, the fee is estimated for a transfer of the whole balance to
    // oneself. Tokens get no `most`, as only the fee and `keep` concern the coin.
    if (address) return { fee: required(await wallet().estimateFee(to || from, balance, { address, decimals })), keep };
    // Neither read needs the other's result. Without a receiver, `least` stays undefined.
    const [largest, least] = await Promise.all([
      wallet().findLargestPayment(to),
      to ? wallet().findSmallestPayment(to) : undefined,
    ]);
    const { amount, fee } = required(largest);
    return { fee, most: amount, keep, least };
  },

  async quote({ asset: { address, decimal, symbol }, from, to, amount }) {
    const fee = required(await wallet().estimateFee(to, amount, { address, decimals: decimal }));
    return {
      fee,
      pay: (shownFee) =>
        address
          ? wallet().sendSpl(symbol, address, to, amount, decimal, { from, shownFee })
          : wallet().sendSol(to, amount, { from, shownFee }),
    };
  },
};
