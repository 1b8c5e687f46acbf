import { useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { isNonEVMChainId } from "~/core/chainIds";
import { useFreshBalance } from "~/features/balance/useFreshBalance";
import { plainAmount, readTypedAmount } from "~/features/send/amountRules";
import type { Order, SentAsset } from "~/features/send/families/family";
import { useReceiver } from "~/features/send/useReceiver";
import { isBalanceRead } from "~/store/dashboard/assetValues";
import { chainsSelector, infoCoinOrTokenSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";

export type PaymentForm = ReturnType<typeof usePaymentForm>;

/** The entered receiver and amount, and the balances to pay from. */
export function usePaymentForm(asset: SentAsset) {
  const { chainId } = asset;
  const isCoin = !asset.address;
  const from = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  const chain = useSelector((state: RootState) => chainsSelector(state).find((known) => known.chainId === chainId));
  const live = useSelector((state: RootState) => infoCoinOrTokenSelector(state, asset));
  const coinBalance = chain?.balance?.balance ?? "0";
  useFreshBalance(chainId, asset.id);

  const receiver = useReceiver(asset, from);
  const to = receiver.address ?? "";
  const [typed, setTyped] = useState("");
  const amount = plainAmount(typed);
  /** Send was pressed while something was missing. */
  const [isMissingShown, setMissingShown] = useState(false);

  const type = (text: string) => {
    const read = readTypedAmount(text);
    if (read === undefined) return;
    setTyped(read);
    setMissingShown(false);
  };

  return {
    chain,
    receiver,
    order: useMemo((): Order => ({ asset, from, to, amount }), [asset, from, to, amount]),
    typed,
    type,
    isMissingShown,
    showMissing: () => setMissingShown(true),
    // Only EVM chains accept a payment of 0.
    isAmountMissing: !typed || (isNonEVMChainId(chainId) && amount === "0"),
    isCoin,
    coinBalance,
    isBalanceKnown: useSelector((state: RootState) => isBalanceRead(state, asset)),
    balance: (isCoin ? coinBalance : live.balance) ?? "0",
    decimals: (isCoin ? NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.decimals : asset.decimal) ?? 18,
  };
}
