export const general = {
  "Get Start With VYN Wallet": "Get started with Tazmi Wallet",
  searchInputPlaceholder: "Type in your search",
  headerBack: "Back",
  headerMarket: "Market data",
  fieldClear: "Clear",
  balancesShown: "Show balances",
  notLoaded: "This could not be loaded.",
  "Vừa xong": "Just now",
  "%s phút trước": "{{s1}} min ago",
  "%s giờ trước": "{{s1}} hours ago",
  authen: {
    promptMessage: "Authentication",
  },
  feeQuestion: {
    title: "The network fee has risen",
    titleAtFirst: "The network fee is known now",
    notSent: "The transaction has not been sent yet. Do you want to go on with this fee?",
    shown: "Shown before",
    now: "Now",
    cancel: "Cancel",
    confirm: "Confirm",
  },
  globalToast: {
    secretStays: "This looks like a recovery phrase or a private key. It was not sent: never give it to anybody",
    newWalletConnectConnection: "Connecting to WalletConnect...",
    walletConnectChainNotSupported: "The network is not supported by Tazmi Wallet",
    walletConnectNotActiveAccount: "Active account does not match",
    walletConnectNoAnswer:
      "The DApp does not answer. Take a new code from it, check the date and time of this device, and try again",
    walletConnectSwitchingChain: "Switching to {{chainName}}",
    sendTransactionProcessingTitle: "Transaction processing",
    sendTransactionProcessingDescription: "Please wait a few seconds",
  },
  bottomBar: {
    labelWallet: "Wallet",
    labelBrowser: "Browser",
    labelReward: "Rewards",
    labelSetting: "Settings",
  },
  offlineScreen: {
    title: "You are offline",
    descrption: "Unable to connect to the blockchain host",
    tryAgainButtonLabel: "Try again",
  },
  scanQRScreen: {
    title: "Scan WalletConnect QR",
  },
  privacyScreen: { noWebsite: "This build names no website, so there are no terms to show." },
  missingKey: {
    title: "Not ready to use",
    description: "This build has no {{setting}}. Add it to the build settings to use this feature.",
  },
} as const;
