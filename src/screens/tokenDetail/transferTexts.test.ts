/*
 * Checks how a transfer reads in the history. Each row of the table goes through the same chain as
 * a real entry: the kind is found from the transfer and the own address, the title from the kind
 * and symbol, and the amount from the direction. A second test covers the order of the list.
 */
import { expect, test } from "vitest";
import { getCheckSumAddress } from "~/core/evmAddress";
import { translate } from "~/i18n";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { amountOf, isSentBy, kindOf, newestFirst, titleOf } from "./transferTexts";

/**
 * The sender is in lower case while `own` is its checksummed form, so the rows that read "Sent"
 * also prove that the spelling of an EVM address does not matter.
 */
const from = "0x00000000000000000000000000000000000000ab";
const own = getCheckSumAddress(from);
const contractInfo = { address: "0x1", symbol: "usdt" };
const called = (method: string) => ({ extraInfo: { method, args: [] } });

// Each row overrides the defaults set in the test body. "1234.56789" ends in .5678, so digits are
// cut, not rounded; "0.00009" would be cut to 0 and reads "<0.0001", without a sign.
test.each<[Partial<TrackedTransaction>, string]>([
  [{}, "Sent ETH -1"],
  [{ to: own }, "Sent ETH -1"], // to oneself
  [{ from: "0x00000000000000000000000000000000000000cd" }, "Received ETH +1"],
  [{ contractInfo }, "Sent USDT -1"],
  [{ contractInfo, ...called("swap") }, "Swap USDT -1"],
  [{ contractInfo, ...called("approve") }, "Sent USDT -1"],
  [{ ...called("TriggerSmartContract"), chainId: -1, value: "0" }, "Contract interaction 0"],
  [called("swap"), "Swap ETH -1"],
  // Anybody can call, and pay with a call.
  [{ ...called("TriggerSmartContract"), chainId: -1, from: "T1" }, "Contract interaction +1"],
  [{ ...called("approve"), from: "0x00000000000000000000000000000000000000cd" }, "Approval +1"],
  [{ ...called("swap"), value: "0" }, "Contract interaction 0"],
  [{ ...called("approve"), value: "0" }, "Approval 0"],
  [{ ...called("revoke"), value: "0" }, "Revoke allowance 0"],
  [{ ...called("transfer"), value: "0" }, "Sent ETH 0"],
  [{ value: "1234.56789" }, "Sent ETH -1,234.5678"],
  [{ value: "0.00009" }, "Sent ETH <0.0001"],
  [{ value: "1234.000000009", chainId: -2 }, "Sent ETH -1,234.000000009"],
])("%o reads %s", (more, text) => {
  const transfer = { from, value: "1", chainId: 1, ...more } as TrackedTransaction;
  const kind = kindOf(transfer, own);
  const title = titleOf(kind, transfer.contractInfo?.symbol ?? "eth", translate);
  expect(`${title} ${amountOf(isSentBy(own, transfer), transfer)}`).toBe(text);
});

test("what is on its way stands above what is settled, and each part begins with the newest", () => {
  // With `createdTime` 1, the entry whose `blockTime` is 0 counts as 1 and so comes last. The
  // pending 5 and 2 precede the settled 4 and 3, though 2 is older than both.
  const at = (blockTime: number, status: string) => ({ blockTime, createdTime: 1, status }) as TrackedTransaction;
  const transfers = [at(3, "successful"), at(2, "pending"), at(4, "failed"), at(5, "pending"), at(0, "successful")];
  expect(transfers.sort(newestFirst).map(({ blockTime }) => blockTime)).toEqual([5, 2, 4, 3, 0]);
});
