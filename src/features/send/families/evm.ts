import { formatBigNumber, toUnits } from "~/core/amounts";
import { checkIsAddress, ZERO_ADDRESS } from "~/core/evmAddress";
import { VYNController } from "~/wallet/controller";
import { required, type SendFamily } from "./family";

const wallet = () => required(VYNController.getWalletController());
const tokens = () => required(VYNController.getContractController());

/** Funds at the zero address, and tokens at their own contract, are lost. */
const isUnspendable = (address: string, token = "") =>
  [ZERO_ADDRESS, token.toLowerCase()].includes(address.toLowerCase());

export const evm: SendFamily = {
  isReceiver: (text, { asset }) => checkIsAddress(text) && !isUnspendable(text, asset.address),

  names: {
    // Only what looks like a name is looked up: a secret that was pasted by mistake must not leave the device.
    isName: (text) => /^[^\s.]+(\.[^\s.]+)+$/.test(text),
    findAddress: (name, chainId, anew) => wallet().resolveENS(name, chainId, anew),
    findName: (address, chainId) => wallet().resolveAddressToDomain(address, chainId),
  },

  async readLimits({ asset: { chainId, id, decimal }, from, balance }) {
    // The fee is about the same for any receiver, so a transfer to oneself is estimated: for a token, of the whole balance. Some
    // tokens refuse that. Their fee is shown once receiver and amount are entered.
    const { fee } = await (id ? tokens().quote(id, from, balance, decimal) : wallet().quote(chainId, { to: from }));
    return { fee: formatBigNumber(fee) };
  },

  async quote({ asset: { chainId, id, decimal, symbol }, from, to, amount }) {
    const { fee } = await (id
      ? tokens().quote(id, to, amount, decimal)
      : wallet().quote(chainId, { to, value: toUnits(amount) }));
    return {
      fee: formatBigNumber(fee),
      async pay(shownFee) {
        const options = { from, shownFee };
        const transactionHash = id
          ? await tokens().sendTokenContract(chainId, id, to, amount, decimal, symbol, options)
          : await wallet().sendTransaction(chainId, to, amount, options);
        return { transactionHash };
      },
    };
  },
};
