import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { calculateEtherGasMargin } from "~/core/amounts";

/**
 * Has a contract do something for the connected wallet, at the gas price of the moment, and waits for the chain's word. Gives
 * the hash, and throws when nothing has come of it. `from` is the account that the person was shown.
 */
export async function callContract(
  service: IAppWallet,
  chainId: number,
  request: EvmRequest,
  from?: string,
): Promise<string> {
  const gas = await service.ask(chainId, async () => {
    const signer = service.signerFor(chainId, { from });
    if (!signer) throw new Error("This wallet is not the connected one");
    return signer.estimateGas(request);
  });
  const gasPrice = await service.getFeeChain(chainId);
  const sent = await service.execute(chainId, { ...request, gasLimit: calculateEtherGasMargin(gas), gasPrice }, from);
  const { status } = await service.waitFor(sent);
  if (status !== "successful") throw new Error("The contract has refused in its block");
  return sent.hash;
}
