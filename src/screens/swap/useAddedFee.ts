import { approval } from "~/chains/evm/allowance";
import { withTimeout } from "~/core/async";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { useReading } from "~/features/contractCalls/useReading";
import { spenderOf } from "~/features/swap/routeContracts";
import { requestOf } from "~/features/swap/simulateSwap";
import { missingApprovals } from "~/features/swap/swapAllowance";
import { FEE_TIMEOUT } from "~/features/swap/timeLimits";
import type { SwapQuote } from "~/features/swap/types";
import { attempt } from "~/platform/attempt";
import { VYNController } from "~/wallet/controller";
import { isCoin } from "./formRules";

interface Payment {
  chainId: number;
  wallet: string;
  from?: TokenListToken;
  route?: SwapQuote;
}

/**
 * In wei: what a swap costs beside the gas that its market names, above all the allowance that is needed first.
 * Read again with each new `reason`. Undefined until it is read, and null when it is not known.
 */
export function useAddedFee(payment: Payment, reason: unknown): bigint | null | undefined {
  const { chainId, wallet, from, route } = payment;
  const what = route && [chainId, wallet, from?.address, spenderOf(route), route.amountIn].join(" ");
  const read = () =>
    withTimeout(
      FEE_TIMEOUT,
      attempt(() => readAddedFee(payment), null),
      null,
    );
  const fee = useReading<bigint | null | undefined>({
    what: what ?? "",
    first: undefined,
    read: what ? read : () => undefined,
    reason,
  });
  return what ? fee : 0n;
}

async function readAddedFee({ chainId, wallet, from, route }: Payment): Promise<bigint> {
  const service = VYNController.getWalletController();
  if (!service || !from || !route) return 0n;
  // For free gas, all that remains of a fee is what a rollup takes for the data.
  const ofData = service.quote(chainId, { ...requestOf({ route, from }), gasLimit: 0n, gasPrice: 0n }, wallet);
  if (isCoin(from)) return (await ofData).fee;

  const allowance = { chainId, owner: wallet, token: from.address, spender: spenderOf(route) };
  const [{ fee }, approvals] = await Promise.all([
    ofData,
    missingApprovals(service, allowance, BigInt(route.amountIn)),
  ]);
  const [first] = approvals;
  if (first === undefined) return fee;
  // Where there are two, the chain would refuse the second one now. It costs about the same.
  const request = { ...approval(allowance, first), shownPrice: route.gasPrice };
  return fee + BigInt(approvals.length) * (await service.quote(chainId, request, wallet)).fee;
}
