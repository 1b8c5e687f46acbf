/*
 * Ties the auto-betting bot to the screen it runs on. Focus and the current page together decide
 * whether the game is in front; that goes to the store and, with the bot playing, keeps the
 * display on. The bot is stopped by the returned `stop` or by leaving the screen for good, while
 * `open` leads through a notice to the settings sheet.
 */
import { type RefObject, useEffect } from "react";
import { useSelector } from "react-redux";
import { TIME } from "~/chains/evm/game/pauses";
import { showVYNAlert } from "~/components/alert";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useScreenFocused } from "~/components/useScreenFocused";
import { translate } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { keepAwake } from "~/platform/keepAwake";
import { readState, staticDispatch } from "~/store/access";
import {
  resetRewardOrder,
  setErrorAutoBet,
  setInScreenAction,
  setIntroAutoBet,
  setModeAuto,
} from "~/store/autobet/actions";
import { botPlayingSelector, getSettingAuto } from "~/store/autobet/selectors";
import { mainWallet } from "~/store/wallet/selectors";
import { useIsGamePage } from "./PivoraContainer";

/** Stops the main wallet's bot. */
function stopBot() {
  // Read at the moment of the call, so that the cleanup below, created on the first render, still
  // stops the bot of whichever wallet is the main one by then. Only `status` changes; the other
  // settings survive.
  const state = readState();
  const address = mainWallet(state)?.address;
  if (!address) return;
  staticDispatch(setModeAuto({ ...getSettingAuto(state), status: false }, address));
  staticDispatch(resetRewardOrder(address));
  staticDispatch(setErrorAutoBet(false, ""));
}

/** Tells the bot whether the game is in front, and keeps the display on meanwhile. */
export function useGameBot(sheet: RefObject<SheetHandle | null>) {
  const isFocused = useScreenFocused();
  const isGamePage = useIsGamePage();
  const isInFront = isFocused && isGamePage;
  const isPlaying = useSelector(botPlayingSelector);

  useEffect(() => void staticDispatch(setInScreenAction(isInFront)), [isInFront]);
  useEffect(() => {
    // What `start` returns becomes the effect's cleanup, so the hold on the display ends once
    // either condition fails or the screen unmounts.
    if (isInFront && isPlaying) return keepAwake.start();
  }, [isInFront, isPlaying]);
  useEffect(
    () => () => {
      // The effect that reports `isInFront` has no cleanup of its own, so unmounting has to report
      // false here.
      staticDispatch(setInScreenAction(false));
      stopBot();
    },
    [],
  );

  const stop = () => {
    stopBot();
    sheet.current?.closeModal();
  };

  /** The settings open once the user knows what the bot needs. */
  const open = () => {
    const text = (key: TextIn<"autobet">) => translate(`autobet.${key}`);
    const agree = () => {
      staticDispatch(setIntroAutoBet(true));
      // The sheet is looked up only after the pause; if it has unmounted by then, nothing opens.
      setTimeout(() => sheet.current?.showModal(), TIME.TIME_RANDOM);
    };
    showVYNAlert(
      "warning",
      text("titleIntro"),
      text("desciptionIntro"),
      text("labelYes"),
      agree,
      text("labelCancel"),
      undefined,
      text("enterIntro"),
    );
  };

  return { open, stop };
}
