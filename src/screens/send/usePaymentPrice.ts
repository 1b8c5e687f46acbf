import { useEffect, useRef, useState } from "react";
import { isNonEVMChainId } from "~/core/chainIds";
import { ShortCache } from "~/core/shortCache";
import { type AmountFault, checkInsuffientAmount, largestAmount } from "~/features/send/amountRules";
import { familyOf } from "~/features/send/families";
import type { PaymentQuote } from "~/features/send/families/family";
import { attempt } from "~/platform/attempt";
import type { PaymentForm } from "./usePaymentForm";
import { MAX_AGE_MS, TYPING_PAUSE_MS, usePaymentLimits } from "./usePaymentLimits";

/** The fee of the entered payment, and whether the wallet can afford it. */
export function usePaymentPrice(form: PaymentForm, isChainReady: boolean) {
  const { order, receiver, typed, isAmountMissing, isCoin, decimals, isBalanceKnown, balance, coinBalance } = form;
  const { asset, from, to, amount } = order;
  const family = familyOf(asset.chainId);
  // On EVM chains the fee hardly depends on the receiver, so it is not read again while one is chosen.
  const payee = isNonEVMChainId(asset.chainId) ? to : "";
  const limits = usePaymentLimits({ asset, from, to: payee, balance }, isChainReady);

  // An answer for an earlier state of the form is dropped.
  const entered = [from, to, amount].join(" ");
  const newest = useRef(entered);
  useEffect(() => {
    newest.current = entered;
    return () => {
      newest.current = "";
    };
  }, [entered]);

  /** The exact fee, and the form that it belongs to. */
  const [exact, setExact] = useState({ entered: "", fee: "" });
  const isExact = exact.entered === entered;
  const fee = isExact ? exact.fee : limits?.fee;
  const funds = { ...limits, isCoin, decimals, balance, coinBalance, fee };
  const findFault = (now = funds): AmountFault | undefined => {
    // While the balance has not been read, only the chain can refuse the amount.
    const found = isBalanceKnown ? checkInsuffientAmount(typed, now) : undefined;
    return found === "underMinimum" && !family.minimumTexts ? "errorMessageAmount" : found;
  };
  const fault = findFault();

  // Asked while the user looks at the form, so that the confirmation need not wait. One serves a single confirmation: the next
  // one must not show what an attempt to pay has found to be old. On EVM chains the price of gas changes with every block, and
  // has a cache of its own.
  const [quotes] = useState(() => new ShortCache<PaymentQuote>(isNonEVMChainId(asset.chainId) ? MAX_AGE_MS : 0));
  const findQuote = () => quotes.get(entered, () => family.quote(order));

  const isComplete = to !== "" && !isAmountMissing && !fault;
  useEffect(() => {
    if (!isComplete || isExact) return;
    const timer = setTimeout(async () => {
      const quote = await attempt(findQuote);
      if (quote && newest.current === entered) setExact({ entered, fee: quote.fee });
    }, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isComplete, isExact, entered]);

  /**
   * The quote for the entered payment, and what is wrong with its amount at that fee. Undefined when the form has
   * changed meanwhile, or when the receiver's name has another address by now.
   */
  const askQuote = async () => {
    try {
      const [quote, isStillRight] = await Promise.all([findQuote(), receiver.isStillRight()]);
      quotes.forget();
      if (!isStillRight || newest.current !== entered) return undefined;
      setExact({ entered, fee: quote.fee });
      return { quote, fault: findFault({ ...funds, fee: quote.fee }) };
    } catch (error) {
      if (newest.current === entered) throw error;
    }
  };

  return {
    fee,
    fault,
    /** What the account must keep, and the least that the receiver can be paid. */
    keep: limits?.keep ?? "",
    least: limits?.least ?? "",
    askQuote,
    /** Returns the largest amount that can be sent. Undefined until the balance is known, and for a coin the fee as well. */
    findMost:
      isBalanceKnown && (!isCoin || fee !== undefined) ? () => largestAmount(funds, family.mostDecimals) : undefined,
  };
}
