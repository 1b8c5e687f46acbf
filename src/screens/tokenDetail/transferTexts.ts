import { formatNumberic, formatNumbericWithDecimals, readDecimal } from "~/core/amounts";
import { isNonEVMChainId, NonEVMChainId } from "~/core/chainIds";
import { compareChecksumAddress } from "~/core/evmAddress";
import { plainText } from "~/core/plainText";
import type { Translate } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";

/** What a history shows of a transfer, whatever its chain. */
export type Transfer = Pick<
  TrackedTransaction,
  "chainId" | "from" | "to" | "value" | "status" | "blockTime" | "createdTime" | "contractInfo" | "extraInfo"
>;

type TransferKind = "transfer" | "receive" | "swap" | "approve" | "revoke" | "smartContractInteraction";

/** Whether two addresses are one. Only EVM chains write one address in several ways. */
const isSame = (a: string, b: string) => a === b || compareChecksumAddress(a, b);

export const isSentBy = (own: string, { from }: Pick<Transfer, "from">) => own !== "" && isSame(from, own);

/** What a transaction was for the account `own`. */
export function kindOf(transfer: Transfer, own: string): TransferKind {
  const { value, chainId, contractInfo, extraInfo } = transfer;
  const method = extraInfo?.method;
  // Tron's explorer names the kind of a contract there, and no method.
  if (method && chainId === NonEVMChainId.TRON) return "smartContractInteraction";
  if (method === "swap") return contractInfo || value !== "0" ? "swap" : "smartContractInteraction";
  if (!contractInfo && (method === "approve" || method === "revoke")) return method;
  return isSentBy(own, transfer) ? "transfer" : "receive";
}

interface Title {
  key: TextIn<"transactionDetailScreen">;
  /** These tell of an amount, and so of what it is an amount of. */
  withSymbol?: boolean;
}

const titles: Record<TransferKind, Title> = {
  transfer: { key: "Sent", withSymbol: true },
  receive: { key: "Receipt", withSymbol: true },
  swap: { key: "Swap", withSymbol: true },
  approve: { key: "Approve" },
  revoke: { key: "Revoke" },
  smartContractInteraction: { key: "SmartContractInteraction" },
};

export function titleOf(kind: TransferKind, symbol: string, t: Translate) {
  const { key, withSymbol } = titles[kind];
  const words = t(`transactionDetailScreen.${key}`);
  return withSymbol ? `${words} ${plainText(symbol).toUpperCase()}` : words;
}

/** The amount as the history shows it: with its sign, and on EVM chains in few digits. */
export function amountOf(isSent: boolean, { value, chainId }: Pick<Transfer, "value" | "chainId">) {
  if (value === "0") return "0";
  const text = isNonEVMChainId(chainId) ? formatNumberic(value) : formatNumbericWithDecimals(value);
  // A small amount must not look like 0.
  if (text === "0" && !readDecimal(value)?.isZero()) return "<0.0001";
  return `${isSent ? "-" : "+"}${text}`;
}

export const timeOf = ({ blockTime, createdTime }: Pick<Transfer, "blockTime" | "createdTime">) =>
  blockTime || createdTime;

/** What is on its way first, then the newest. An explorer that lags behind would push a fresh payment down the list. */
export const newestFirst = (a: Transfer, b: Transfer) =>
  Number(b.status === "pending") - Number(a.status === "pending") || timeOf(b) - timeOf(a);
