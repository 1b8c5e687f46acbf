import { formatBigNumber } from "~/core/amounts";
import { ZERO_ADDRESS } from "~/core/constants";
import { checkIsAddress } from "~/core/evmAddress";
import { VYNController } from "~/wallet/controller";
import { known, type SendFamily } from "./family";

const wallet = () => known(VYNController.getWalletController());
const tokens = () => known(VYNController.getContractController());

/** What is sent to the zero address, or a token to its own contract, nobody can ever move again. */
const isNobody = (address: string, token = "") => [ZERO_ADDRESS, token.toLowerCase()].includes(address.toLowerCase());

export const evm: SendFamily = {
  isReceiver: (text, { asset }) => checkIsAddress(text) && !isNobody(text, asset.address),

  names: {
    // Only what looks like a name is looked up: a secret that was pasted by mistake must not leave the device.
    isName: (text) => /^[^\s.]+(\.[^\s.]+)+$/.test(text),
    findAddress: (name, chainId, anew) => wallet().resolveENS(name, chainId, anew),
    findName: (address, chainId) => wallet().resolveAddressToDomain(address, chainId),
  },

  async look({ asset: { chainId, id }, from, balance }) {
    const [gas, price, dataFee] = await Promise.all([
      // A transfer to oneself takes about the same. Some tokens refuse it, and can be sent to others all the same.
      id ? tokens().estimateGasTransaction(id, from, balance) : wallet().estimateGasTrasaction(chainId, from, "0"),
      wallet().getFeeChain(chainId),
      wallet().getDataFee(chainId, id ? "token" : "coin"),
    ]);
    return { fee: formatBigNumber(known(gas) * known(price) + dataFee) };
  },

  async offer({ asset: { chainId, id, decimal = 18, symbol }, from, to, amount }) {
    const [asked, price, dataFee] = await Promise.all([
      id
        ? tokens().estimateGasTransaction(id, to, amount, decimal)
        : wallet().estimateGasTrasaction(chainId, to, amount),
      wallet().getFeeChain(chainId),
      wallet().getDataFee(chainId, id ? "token" : "coin"),
    ]);
    const [gas, gasPrice] = [known(asked), known(price)];
    return {
      fee: formatBigNumber(gas * gasPrice + dataFee),
      async pay() {
        // The price of this moment: with that of the last minute a payment might wait for hours.
        const now = String((await wallet().getFeeChain(chainId)) ?? "");
        const options = { memo: "", gasPrice: now, shownGasPrice: String(gasPrice), shownGas: gas, from };
        const transactionHash = id
          ? await tokens().sendTokenContract(chainId, id, to, amount, decimal, symbol, options)
          : await wallet().sendTransaction(chainId, to, amount, options);
        return { transactionHash };
      },
    };
  },
};
