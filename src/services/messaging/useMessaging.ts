import { useEffect, useState } from "react";
import { useSelector } from "react-redux";
import { OS } from "~/platform/device/os";
import { notifications } from "~/platform/notifications";
import type { WalletNotificationPayload } from "~/platform/notifications/api";
import { storage } from "~/platform/storage";
import { readState, staticDispatch } from "~/store/access";
import { bindNotification } from "~/store/auth/actions";
import {
  decreaseNumberNotification,
  increaseNumberNotification,
  refreshFcmToken,
  saveFcmToken,
  setUseThirdView,
} from "~/store/config/actions";
import { fcmTokenSelector, unreadCountNotificationSelector } from "~/store/config/selectors";
import { WALLETS_KEY } from "~/store/stateKey";
import { isSetupPincodeSelector, listWalletSelector, mainWalletSelector } from "~/store/wallet/selectors";
import { useVYNContext } from "../vynContext";
import { openChannel } from "./channel";
import { openFromNotification } from "./openFromNotification";
import { BADGE_KEY, showPush } from "./push";

async function askPermission() {
  // Android's question covers the app, which must not lock behind it.
  if (OS.IS_Android) staticDispatch(setUseThirdView(true));
  const isAllowed = await notifications.allow();
  if (OS.IS_Android) staticDispatch(setUseThirdView(false));
  return isAllowed;
}

async function learnToken() {
  if (!(await askPermission())) return;
  // Asked at each start: only then iOS tells `onToken` of another one, which a restored or updated phone has.
  const token = await notifications.token();
  if (token && !readState().config.fcmToken) staticDispatch(saveFcmToken(token));
}

function tokenChanged(token: string) {
  const { fcmToken } = readState().config;
  if (fcmToken) staticDispatch(refreshFcmToken(token, fcmToken));
}

function arrived(push: WalletNotificationPayload) {
  staticDispatch(increaseNumberNotification());
  showPush(push, readState().wallet.listWallet);
}

function tapped(data: Record<string, unknown>) {
  staticDispatch(decreaseNumberNotification());
  openFromNotification(data);
}

/** Everything about pushes while the app's screens are there. Returns the id of Android's channel. */
export function useMessaging() {
  const [channelId, setChannelId] = useState<string>();
  const fcmToken = useSelector(fcmTokenSelector);
  const wallet = useSelector(mainWalletSelector);
  const wallets = useSelector(listWalletSelector);
  const hasPin = useSelector(isSetupPincodeSelector);
  const unread = useSelector(unreadCountNotificationSelector);
  const { stateSetUpWallet } = useVYNContext();

  useEffect(() => {
    // In this order: Android asks for the permission only when there is a channel.
    openChannel().then((id) => {
      setChannelId(id);
      learnToken();
    });
  }, []);

  useEffect(() => {
    if (fcmToken && wallet && hasPin && stateSetUpWallet) staticDispatch(bindNotification(fcmToken, wallet));
  }, [fcmToken, wallet, hasPin, stateSetUpWallet]);

  useEffect(() => void storage.set(WALLETS_KEY, JSON.stringify(wallets)), [wallets]);
  useEffect(() => void storage.set(BADGE_KEY, String(unread)), [unread]);

  useEffect(() => (channelId === undefined ? undefined : notifications.onPush(arrived)), [channelId]);
  useEffect(() => notifications.onToken(tokenChanged), []);
  useEffect(() => notifications.onOpened(tapped), []);

  return channelId ?? "";
}
