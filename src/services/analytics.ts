/*
 * Turns what a user does into usage events and posts them one by one to the analytics service. An
 * event passes the `started` gate, waits for running interactions to end, takes in addresses and
 * settings from the store, has secrets masked, and leaves as a form. Screens and other code share
 * that path and differ only in the reader they hand to `track`. `setUpMixPanel` has to run first.
 * Callers get neither a promise nor an error.
 */
import { byChainId } from "~/chains/catalogue/all";
import { create_UUID } from "~/core/ids";
import { buildConfig } from "~/platform/config";
import { device } from "~/platform/device";
import { afterInteractions } from "~/platform/interactions";
import { readState } from "~/store/access";
import { createClient } from "./http";
import { NavigationService } from "./navigation";

/** The names of the usage events. The reports are built on them, odd spellings included. */
export const MIXPANEL_EVENTS = {
  RouteScreen: "Route_Screen",
  RouteScreenWithTabs: "Route_Screen_With_Tabs",
  OnboardLanguageSelected: "Onboard_Language_Selected",
  ActivateSuccess: "Activate_Success",
  CreateNewWallet: "Create_New_Wallet",
  ImportWallet: "Import_Wallet",
  AirdropRequested: "Airdrop_Requested",
  SetupPinCodeStep1: "Setup_Pin_Code_Step_1",
  SetupPinCodeStep2: "Setup_Pin_Code_Step_2",
  ChangePincodeStep1: "Change_Pincode_Step_1",
  ChangePincodeStep2: "Change_Pincode_Step_2",
  RestoreWalletClicked: "Restore_Wallet_Clicked",
  SendAssetContactChosen: "Send_Asset_Contact_Chosen",
  SendAssetMemoIncluced: "Send_Asset_Memo_Incluced",
  SendAssetInitiated: "Send_Asset_Initiated",
  SendAssetCompleted: "Send_Asset_Completed",
  SwapAssetSettingConfigured: "Swap_Asset_Setting_Configured",
  SwapAssetSearch: "Swap_Asset_Search",
  SwapAssetInitiated: "Swap_Asset_Initiated",
  SwapAssetCompleted: "Swap_Asset_Completed",
  SwapAssetFailed: "Swap_Asset_Failed",
  BuyAssetCompleted: "Buy_Asset_Completed",
  CrosschainAssetInitiated: "Crosschain_Asset_Initiated",
  CrosschainAssetCompleted: "Crosschain_Asset_Completed",
  DashboardSendClicked: "Dashboard_Send_Clicked",
  DashboardReceiveClicked: "Dashboard_Receive_Clicked",
  DashboardBuyClicked: "Dashboard_Buy_Clicked",
  DashboardSwapClicked: "Dashboard_Swap_Clicked",
  ImportTokenClicked: "Import_Token_Clicked",
  DashboardChangeThemeClicked: "Dashboard_Change_Theme_Clicked",
  DashboardNotificationClicked: "Dashboard_Notification_Clicked",
  SendTokenAssetClicked: "Send_Token_Asset_Clicked",
  TokenDashboardClicked: "Token_Dashboard_Clicked",
  TokenDashboardDisabled: "Token_Dashboard_Disabled",
  TokenDashboardBuyClicked: "Token_Dashboard_Buy_Clicked",
  TokenDetailSendClicked: "Token_Detail_Send_Clicked",
  TokenDetailReceiveClicked: "Token_Detail_Receive_Clicked",
  TokenDetailBuyClicked: "Token_Detail_Buy_Clicked",
  TokenDetailSwapClicked: "Token_Detail_Swap_Clicked",
  TokenDetailHistoryItemClicked: "Token_Detail_History_Item_Clicked",
  ChangeAvatarOptionClicked: "Change_Avatar_Option_Clicked",
  ChangeAvatarIdenticon: "Change_Avatar_Identicon",
  SwitchWallet: "Switch_Wallet",
  ReceiveAssetAssetClicked: "Receive_Asset_Asset_Clicked",
  ReceiveAssetCopyClicked: "Receive_Asset_Copy_Clicked",
  ReceiveAssetShareClicked: "Receive_Asset_Share_Clicked",
  ImportTokenSearch: "Import_Token_Search",
  ImportTokenActivate: "Import_Token_Activate",
  ImportTokenDectivate: "Import_Token_Deactivate",
  ImportNewToken: "Import_New_Token",
  BrowserPageVisited: "Browser_Page_Visited",
  SettingItemClicked: "Setting_Item_Clicked",
  WalletSettingClicked: "Wallet_Setting_Clicked",
  WalletSettingHideSeedPhrase: "Wallet_Setting_Hide_Seed_Phrase",
  WalletSettingShowSeedPhraseClicked: "Wallet_Setting_Show_Seed_Phrase_Clicked",
  WalletSettingSaved: "Wallet_Setting_Saved",
  WalletSettingDeleteClicked: "Wallet_Setting_Delete_Clicked",
  WalletSettingDeleted: "Wallet_Setting_Deleted",
  WalletSettingAddNewClicked: "Wallet_Setting_Add_New_Clicked",
  WalletSettingBackupSeedPhraseClicked: "Wallet_Setting_Backup_Seed_Phrase_Clicked",
  BackupSeedPhraseDoLaterClicked: "Backup_Seed_Phrase_Do_Later_Clicked",
  BackupSeedPhraseBackupClicked: "Backup_Seed_Phrase_Backup_Clicked",
  BackupSeedPhraseBackupCopied: "Backup_Seed_Phrase_Backup_Copied",
  BackupSeedPhraseBackupSuccess: "Backup_Seed_Phrase_Backup_Success",
  NewContactAdded: "New_Contact_Added",
  ContactEdited: "Contact_Edited",
  ContactDeleted: "Contact_Deleted",
  SecurityAppLockToggle: "Security_App_Lock_Toggle",
  SecurityAutolockChanged: "Security_Autolock_Changed",
  SecurityUnlockBiometricsToggle: "Security_Unlock_Biometrics_Toggle",
  SecurityChangePinClicked: "Security_Change_Pin_Clicked",
  LanguageChanged: "Language_Changed",
  NetworkAppearanceToggle: "Network_Appearance_Toggle",
  ChangeTheme: "Change_Theme",
  WalletConnectNewSession: "WalletConnect_New_Session",
  WalletConnectApproveRequest: "WalletConnect_Approve_Request",
  WalletConnectRejectRequest: "WalletConnect_Reject_Request",
} as const;

export const MIXPANEL_SETTING_LABEL = {
  Wallet: "Wallet",
  Contact: "Contact",
  Security: "Security",
  Notification: "Notification",
  Preference: "Preference",
  Manual: "Manual",
  WalletConnect: "WalletConnect",
  Revoke: "Revoke",
} as const;

export const MIXPANEL_BUY_ASSET_VENDER = { MoonPay: "moonpay" } as const;

export const MIXPANEL_CHAIN_ID_TO_NAME = byChainId(({ reportName }) => reportName);

type Properties = Record<string, unknown>;

/** Addresses of EVM chains in lower case, as the reports compare them. */
export const getMixpanelAddress = (chainId: number, address: string) =>
  chainId > 0 ? address?.toLowerCase() : address;

/**
 * Read anew for each event, so a switch of wallet or language shows in the next one. Without a
 * wallet the addresses are empty texts, not missing fields. The EVM address is lowered because its
 * case is only a checksum; in a Solana address case carries meaning.
 */
function commonProperties(): Properties {
  const { wallet, config } = readState();
  return {
    addressEvm: wallet.info?.address?.toLowerCase() ?? "",
    addressVYC: wallet.info?.addressVYN ?? "",
    addressSolana: wallet.info?.addressSolana ?? "",
    addressCardano: wallet.info?.addressCardano ?? "",
    addressTron: wallet.info?.addressTron ?? "",
    addressPolkadot: wallet.info?.addressPolkadot ?? "",
    theme: config.theme,
    language: config.language,
  };
}

const service = createClient();
let started = false;

/** Events from before are lost, and so are all of them in a build without an analytics account. */
export function setUpMixPanel() {
  // Both are needed: the token goes into each event, the host into the request's address. If
  // either is empty the flag is false and `track` returns at once.
  started = Boolean(buildConfig.MIXPANEL_TOKEN && buildConfig.MIXPANEL_API_HOST);
}

async function send(event: string, properties: Properties) {
  // A search field takes anything that is pasted into it, a recovery phrase included.
  const { secretIn, withoutPhrases } = await import("~/core/secrets");
  const clean = Object.entries(properties).map(([name, value]) => {
    if (typeof value !== "string") return [name, value];
    // The hash of a transaction looks like a key.
    const secret = /hash$/i.test(name) ? undefined : secretIn(value);
    // When `secretIn` names a kind, the whole value gives way to it: "key" is sent as `[key]`.
    // Otherwise `withoutPhrases` decides what goes and the rest stays. A hash takes this second
    // way too.
    return [name, secret ? `[${secret}]` : withoutPhrases(value)];
  });
  // The service's fields follow the event's, so a property named `token` or `time` cannot replace
  // them, and the masking above does not touch them. The time is that of sending, somewhat later
  // than the touch. Each call draws a new `$insert_id`, by which Mixpanel recognises a repeated
  // event.
  const data = {
    event,
    properties: {
      ...Object.fromEntries(clean),
      token: buildConfig.MIXPANEL_TOKEN,
      distinct_id: device.uniqueId(),
      $insert_id: create_UUID(),
      time: Date.now(),
    },
  };
  // A form needs no leave from the service before a browser sends it.
  await service.post(`${buildConfig.MIXPANEL_API_HOST}/track/`, `data=${encodeURIComponent(JSON.stringify([data]))}`, {
    headers: { "Content-Type": "application/x-www-form-urlencoded" },
  });
}

/** Sent after the touch that caused it has been handled, in the background. Errors are ignored. */
function track(event: string, own: Properties, read: () => Properties) {
  // Asked at the call, not when the delayed work runs: an event tracked just before the set-up is
  // not sent, even if the set-up is done once the interactions end.
  if (!started) return;
  afterInteractions(async () => {
    // `track` returns without waiting for this work, so its caller could catch nothing: errors of
    // the store, the route and the sending have to end here.
    try {
      // Without a `chainId` this is false, and spreading false adds nothing. The test is for the
      // name because chain 0 counts too. `Number` lets a text do as well: "8453" and 8453 find the
      // same entry. An unknown chain gets an empty name.
      const chain = "chainId" in own && { chainName: MIXPANEL_CHAIN_ID_TO_NAME[Number(own.chainId)] ?? "" };
      // Later parts win: an event that names `addressEvm` itself keeps it over the wallet's, and a
      // looked-up `chainName` replaces one that the event brought.
      await send(event, { ...read(), ...own, ...chain });
    } catch {
      // Dropped.
    }
  });
}

/** For code that is not a screen. */
export const staticMixpanelTrackEvent = (event: string, own: Properties = {}) => track(event, own, commonProperties);

/**
 * One object for all screens, so `useMixpanel` gives the same function at each render. It uses no
 * `this` and can be taken out of the object.
 */
const fromScreen = {
  mixpanelTrackEvent(event: string, own: Properties = {}) {
    // The route is asked for when the event is sent, so after a touch that navigates it can be the
    // new screen. Without a route the field is left out.
    track(event, own, () => {
      const screen = NavigationService.getCurrentRoute();
      return { ...commonProperties(), ...(screen && { screen }) };
    });
  },
};

/** For screens, whose events also say where they happened. It reads the store when it sends, so nothing redraws for it. */
export const useMixpanel = () => fromScreen;
