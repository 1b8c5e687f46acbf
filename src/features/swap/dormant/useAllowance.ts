import { useState } from "react";
import { approval, readAllowance, UNLIMITED } from "~/chains/evm/allowance";
import { formatBigNumber, readDecimal } from "~/core/amounts";
import { useTokenContract } from "~/features/contractCalls/dormant/tokenHooks";
import { useReading } from "~/features/contractCalls/useReading";
import { VYNController } from "~/wallet/controller";
import { useBlockNumber, useSigner } from "../../contractCalls/chainHooks";
import { useGasPrice } from "../../contractCalls/dormant/gasHooks";
import { approvalsFor, approve } from "../swapAllowance";

/**
 * Whether a spender needs an approval for `amount` of a token, in base units, and the function that gives it.
 * `callback` returns the approval's hash once it is in a block, or "".
 */
export function useAllowance(chainId: number, amount = "0", spender = "", token = "", isUnlimited = true) {
  const signer = useSigner(chainId);
  const contract = useTokenContract(chainId, token, true);
  const block = useBlockNumber(chainId);
  const gasPrice = useGasPrice(chainId);
  const [isRunning, setRunning] = useState(false);
  const owner = signer?.address ?? "";
  const value = isUnlimited ? UNLIMITED : BigInt(amount);

  const question = [chainId, token, spender, owner].join(" ");
  const readAllowed = () => (spender ? contract?.allowance(owner, spender) : undefined);
  const allowed = useReading<bigint | undefined>({
    what: question,
    first: undefined,
    read: readAllowed,
    reason: block,
  });
  const estimate = () => (contract && spender ? signer?.estimateGas(approval({ token, spender }, value)) : undefined);
  const estimatedGas = useReading({ what: `${question} ${value}`, first: 0n, read: estimate, reason: gasPrice });

  const estimatedFee = String(estimatedGas * BigInt(gasPrice || 0));

  const callback = async (): Promise<string> => {
    const service = VYNController.getWalletController();
    if (!contract || !service) return "";
    const shownFee = estimatedFee === "0" ? undefined : formatBigNumber(estimatedFee);
    setRunning(true);
    try {
      const allowance = { chainId, owner, token, spender };
      const approvals = await approvalsFor(service, allowance, value, await readAllowance(service, allowance));
      return (await approve(service, allowance, approvals, shownFee)).hash;
    } catch {
      return "";
    } finally {
      setRunning(false);
    }
  };

  return {
    shouldApprove: contract !== null && allowed !== undefined && Boolean(readDecimal(amount)?.gt(String(allowed))),
    callback,
    estimatedGas,
    estimatedFee,
    loading: isRunning,
  };
}
