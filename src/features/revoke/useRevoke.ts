import { approval, readStanding } from "~/chains/evm/allowance";
import { formatBigNumber } from "~/core/amounts";
import { VYNController } from "~/wallet/controller";
import { useBlockNumber, useNativeToken, useSigner } from "../contractCalls/chainHooks";
import { useReading } from "../contractCalls/useReading";
import { revokeApproval } from "./revokeApproval";

const textOf = (...approved: unknown[]) => approved.join(" ");

/** What it costs to revoke an approval of the connected wallet, and the way to do it. */
export function useRevoke(chainId: number, spender = "", contract = "") {
  const owner = useSigner(chainId)?.address;
  const coin = useNativeToken(chainId);

  const askFee = async () => {
    const revoking = approval({ token: contract, spender }, 0n);
    return String((await VYNController.getWalletController()?.quote(chainId, revoking, owner))?.fee ?? 0);
  };
  const question = textOf(chainId, contract, spender, owner);
  const read = () => (owner && contract && spender ? askFee() : undefined);
  /** In wei; "0" until it is known. */
  const estimatedFee = useReading({ what: question, first: "0", read, reason: useBlockNumber(chainId) });

  /** Whether nothing is left of an approval. False also while that is not known. */
  const checkHasRevoked = async (chainId: number, token: string, spender: string): Promise<boolean> => {
    const service = VYNController.getWalletController();
    if (!service || !owner || !token || !spender) return false;
    return (await readStanding(service, { chainId, owner, token, spender })) === 0n;
  };

  /** The hash, once the chain has agreed. "" when it has not, and when nothing was left to revoke. */
  const revoke = async (chainId: number, contract: string, spender: string): Promise<string> => {
    if (!owner || !contract || !spender) return "";
    const isEstimated = estimatedFee !== "0" && question === textOf(chainId, contract, spender, owner);
    const fee = isEstimated ? formatBigNumber(estimatedFee, coin?.decimals) : undefined;
    const record = { id: "", symbol: "", allowance: "", isUnlimited: false, chainId, contract, spender };
    let hash = "";
    await revokeApproval({ ...record, owner, fee }, (sent) => {
      hash = sent;
    });
    return hash;
  };

  return { estimatedFee, checkHasRevoked, revoke };
}
