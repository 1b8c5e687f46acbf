/*
 * Answers two separate questions about the current game, wallet, chain, round and price: how many
 * tickets can be paid for at most, and whether the chosen ones can. Each has its own effect, which
 * asks again when an input changes and drops an answer that a newer run has overtaken.
 */
import { useEffect, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { latest } from "~/core/latest";
import { staticDispatch } from "~/store/access";
import { fetchSettingAutobet } from "~/store/autobet/actions";
import { chainIdSelectAutoSelector, settingGameSelector, typeBotSelector } from "~/store/autobet/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { countAffordable, handleEnableBetting } from "~/wallet/gameTickets";

/** What the chosen tickets cost the main wallet, and whether it can pay for them. */
export function useAffordableTickets(bulls: number, bears: number) {
  const address = useSelector(mainWalletSelector)?.address ?? "";
  const kind = useSelector(typeBotSelector);
  const chainId = useSelector(chainIdSelectAutoSelector);
  const { ticketPrice, ...rules } = useSelector(settingGameSelector);
  const epoch = Number(rules.epoch ?? 0);
  const [limit, setLimit] = useState({ kind, maxTickets: 0, isRead: false });
  const [isPoor, setIsPoor] = useState(false);
  // One guard for each effect, kept across renders. With a shared one, a change of `bulls` would
  // also discard a count still under way.
  const [counting, checking] = useMemo(() => [latest(), latest()], []);

  useEffect(() => void staticDispatch(fetchSettingAutobet()), []);

  useEffect(() => {
    // Taken before the early return, so that an answer for the previous round is also dropped when
    // `epoch` becomes 0.
    const stillWanted = counting();
    if (!epoch) return;
    // The old maximum stays while the new one is read; only `isReading` changes.
    setLimit((known) => ({ ...known, isRead: false }));
    countAffordable({ kind, address, chainId, epoch, ticketPrice }).then((maxTickets) => {
      if (stillWanted()) setLimit({ kind, maxTickets, isRead: true });
    });
  }, [counting, kind, address, chainId, epoch, ticketPrice]);

  useEffect(() => {
    const stillWanted = checking();
    // With 0 bulls and 0 bears there is nothing to pay, so an earlier `isPoor` is cleared without
    // asking.
    if (!address || !epoch || !(bulls + bears)) return setIsPoor(false);
    handleEnableBetting({ kind, address, chainId, epoch, ticketPrice, bears, bulls }).then((can) => {
      if (stillWanted()) setIsPoor(!can);
    });
  }, [checking, kind, address, chainId, epoch, ticketPrice, bears, bulls]);

  // Limits of the other game do not apply.
  const maxTickets = limit.kind === kind ? limit.maxTickets : 0;
  return { maxTickets, isReading: epoch > 0 && !limit.isRead, isPoor, ticketPrice, epoch };
}
