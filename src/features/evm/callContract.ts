import { agreementFor } from "~/chains/evm/agreement";
import type { Permission } from "~/chains/evm/tokenCalls";
import type { EvmRequest } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { withinFee } from "~/features/fees/withinFee";
import type { Agreed } from "~/wallet/payments";

/**
 * Has a contract do something for the connected wallet, as the person was shown it, and waits for the chain's word. Gives the
 * hash, and throws when nothing has come of it. `allowances`: who was said to be let at which tokens.
 */
export async function callContract(
  service: IAppWallet,
  chainId: number,
  request: EvmRequest,
  { from, shownFee }: Agreed,
  allowances: readonly Permission[] = [],
): Promise<string> {
  const sent = await withinFee(chainId, shownFee, (fee) =>
    service.execute(chainId, request, agreementFor({ from, shownFee: fee }, request.value, allowances)),
  );
  if (!sent) throw new Error("The fee was refused");
  const { status } = await service.waitFor(sent);
  if (status !== "successful") throw new Error("The contract has refused in its block");
  return sent.hash;
}
