import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { calculateEtherGasMargin } from "~/core/amounts";

/** A price may rise between the sheet and the signature, but it is the endpoint's word alone. */
const DEARER = 5n;

/**
 * Has a contract do something for the connected wallet, at the gas price of the moment, and waits for the chain's word. Gives
 * the hash, and throws when nothing has come of it. `from` is the account that the person was shown, and `shownFee` what they were told it costs, in wei: far above that
 * nothing is signed.
 */
export async function callContract(
  service: IAppWallet,
  chainId: number,
  request: EvmRequest,
  from?: string,
  shownFee = 0n,
): Promise<string> {
  const gas = await service.ask(chainId, async () => {
    const signer = service.signerFor(chainId, { from });
    if (!signer) throw new Error("This wallet is not the connected one");
    return signer.estimateGas(request);
  });
  const gasPrice = await service.getFeeChain(chainId);
  const gasLimit = calculateEtherGasMargin(gas);
  if (shownFee && gas * (gasPrice ?? 0n) > shownFee * DEARER) throw new Error("The fee has risen");
  const sent = await service.execute(chainId, { ...request, gasLimit, gasPrice }, from);
  const { status } = await service.waitFor(sent);
  if (status !== "successful") throw new Error("The contract has refused in its block");
  return sent.hash;
}
