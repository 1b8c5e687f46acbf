import type { ComponentType } from "react";
import { NotHereYet } from "~/screens/NotHereYet";
import { OfflineScreen } from "~/screens/start/OfflineScreen";
import { OnboardingScreen } from "~/screens/start/OnboardingScreen";
import { SplashVYNScreen } from "~/screens/start/SplashVYNScreen";
import { lazyScreen } from "./lazyScreen";

// One screen each for the assets of every chain family.
const tokenDetail = lazyScreen(() => import("~/screens/tokenDetail/TokenDetailScreen"));
const transactionDetail = lazyScreen(() => import("~/screens/tokenDetail/TransactionDetailScreen"));
const send = lazyScreen(() => import("~/screens/send/SendTokenScreen"));
const receive = lazyScreen(() => import("~/screens/receive/ReceiveTokenScreen"));

/** The screen of each route. What the first start needs is at hand, the rest arrives when it is opened. */
const screens: Record<string, ComponentType> = {
  Splash: SplashVYNScreen,
  Onboarding: OnboardingScreen,
  Offline: OfflineScreen,
  Start: lazyScreen(() => import("~/screens/start/StartScreen")),
  SetupPinCode: lazyScreen(() => import("~/screens/pin/SetupPinCodeScreen")),
  Congrat: lazyScreen(() => import("~/screens/start/CongratScreen")),
  Welcomeback: lazyScreen(() => import("~/screens/unlock/UnlockScreen")),
  Security: lazyScreen(() => import("~/screens/security/SecurityScreen")),
  AutoLock: lazyScreen(() => import("~/screens/security/AutoLockScreen")),
  ChangePincode: lazyScreen(() => import("~/screens/pin/ChangePincodeScreen")),
  DashBoard: lazyScreen(() => import("./tabs")),
  SelectMethodImport: lazyScreen(() => import("~/screens/import/SelectMethodImportScreen")),
  ImportWallet: lazyScreen(() => import("~/screens/import/ImportWalletScreen")),
  ImportCloud: lazyScreen(() => import("~/screens/import/ImportCloudWalletScreen")),
  SecurityWallet: lazyScreen(() => import("~/screens/backup/SecurityWalletScreen")),
  BackupWallet: lazyScreen(() => import("~/screens/backup/BackupScreen")),
  CheckWordPharse: lazyScreen(() => import("~/screens/backup/CheckPhraseScreen")),
  BackupCloud: lazyScreen(() => import("~/screens/backup/BackupCloudScreen")),
  ChooseWallet: lazyScreen(() => import("~/screens/wallets/ChooseWalletScreen")),
  EditAndSecureWallet: lazyScreen(() => import("~/screens/wallets/EditAndSecureWalletScreen")),
  Contact: lazyScreen(() => import("~/screens/contacts/ContactScreen")),
  EditContact: lazyScreen(() => import("~/screens/contacts/EditContactScreen")),
  Preference: lazyScreen(() => import("~/screens/settings/PreferenceScreen")),
  Currency: lazyScreen(() => import("~/screens/settings/CurrencyScreen")),
  Language: lazyScreen(() => import("~/screens/settings/LanguageScreen")),
  SelectTheme: lazyScreen(() => import("~/screens/settings/SelectThemeScreen")),
  ManageChain: lazyScreen(() => import("~/screens/settings/ChainAppearanceScreen")),
  Privacy: lazyScreen(() => import("~/screens/settings/PrivacyScreen")),
  AccountIdenticon: lazyScreen(() => import("~/screens/avatar/AccountIdenticonScreen")),
  SelectSendToken: lazyScreen(() => import("~/screens/pickers/SelectSendTokenScreen")),
  SelectReceiveToken: lazyScreen(() => import("~/screens/pickers/SelectTokenScreen")),
  Receive: receive,
  ReceiveVYNChain: receive,
  Send: send,
  SendVYNChain: send,
  SendSolanaChain: send,
  SendCardanoChain: send,
  SendTronChain: send,
  SendPolkadotChain: send,
  TokenDetail: tokenDetail,
  TokenDetailVYN: tokenDetail,
  TokenDetailSolana: tokenDetail,
  TokenDetailCardano: tokenDetail,
  TokenDetailTron: tokenDetail,
  TokenDetailPolkadot: tokenDetail,
  TransactionDetail: transactionDetail,
  TransactionVYNDetail: transactionDetail,
  TransactionSolanaDetail: transactionDetail,
  TransactionCardanoDetail: transactionDetail,
  TransactionTronDetail: transactionDetail,
  TransactionPolkadotDetail: transactionDetail,
  SearchToken: lazyScreen(() => import("~/screens/search/SearchTokenScreen")),
  AddNewToken: lazyScreen(() => import("~/screens/search/AddNewTokenScreen")),
  InfoCryptoCurrency: lazyScreen(() => import("~/screens/market/InfoCryptoCurrencyScreen")),
  Vender: lazyScreen(() => import("~/screens/buy/VenderScreen")),
  Webview: lazyScreen(() => import("~/screens/browser/WebviewScreen")),
  QRScan: lazyScreen(() => import("~/screens/walletconnect/ScanQRScreen")),
  Browser1: lazyScreen(() => import("~/screens/browser/BrowserScreen")),
  SearchWeb: lazyScreen(() => import("~/screens/browser/SearchWebScreen")),
  SeeMore: lazyScreen(() => import("~/screens/browser/SeeMoreScreen")),
  History: lazyScreen(() => import("~/screens/browser/HistoryScreen")),
  EvmSwapAndCrosschain: lazyScreen(() => import("~/screens/swap/EvmSwapAndCrosschainScreen")),
  NFTCollectionDetail: lazyScreen(() => import("~/screens/nft/NFTCollectionDetailScreen")),
  NFTDetail: lazyScreen(() => import("~/screens/nft/NFTDetailScreen")),
  NFTSend: lazyScreen(() => import("~/screens/nft/NFTSendScreen")),
  NFTSendConfirm: lazyScreen(() => import("~/screens/nft/NFTSendConfirmScreen")),
  NFTImportScreen: lazyScreen(() => import("~/screens/nft/NFTImportScreen")),
  WCSession: lazyScreen(() => import("~/screens/walletconnect/WCSessionScreen")),
  WCSessionDetail: lazyScreen(() => import("~/screens/walletconnect/WCSessionDetailScreen")),
  WCRequestScreen: lazyScreen(() => import("~/screens/walletconnect/RequestScreen")),
  WCRequestScreenV2: lazyScreen(() => import("~/screens/walletconnect/RequestScreen")),
  Notification: lazyScreen(() => import("~/screens/notifications/NotificationScreen")),
  Revoke: lazyScreen(() => import("~/screens/revoke/RevokeScreen")),
  GuidleLine: lazyScreen(() => import("~/screens/styleSample")),
};

export const screenOf = (route: string) => screens[route] ?? NotHereYet;
