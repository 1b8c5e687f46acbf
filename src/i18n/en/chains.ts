// The screens of Solana, Cardano, Polkadot and Tron read the same texts, each from a group of its own.
const sendToken = {
  invalidAddress: "Invalid address",
  insufficientFund: "Insufficient fund",
  required: "Required",
  warning: "Warning",
  close: "Close",
  send: "Send",
  receiveWallet: "Receive wallet",
  placeHolderReceive: "Address",
  balance: "Balance",
  amount: "Amount",
  max: "Max",
  titleFee: "Gas fee",
  memo: "Memo",
  memoIntro1: "Your first 100 memos will be free of gas fee, then you will need to pay 0.0016 VYN for each memo.",
} as const;

const tokenDetail = {
  alertTitle: "Warning",
  alertDescription: "Token is not supported for purchasing",
  alertOkButton: "OK",
  sent: "Sent",
  receipt: "Received",
  pendingStatus: "Pending",
  successStatus: "Confirmed",
  failStatus: "Failed",
  titleNoteBackUp: "Warning",
  descriptionNoteBackUp: "You must complete backing up 12 seed phrase to use this function!",
  labelBackupNow: "Back up now",
  title: "History",
  textNoTransaction: "No transactions",
} as const;

const transaction = {
  leftTitle: "Transaction details",
  caption: "Transaction amount",
  from: "From",
  to: "To",
  time: "Time",
  status: "Status",
  pendingStatus: "Pending",
  failStatus: "Failed",
  successStatus: "Confirmed",
  memo: "Memo",
  gasfee: "Gas fee",
  viewDetail: "View on explorer",
  copied: "Copied",
} as const;

export const chains = {
  sendTokenSolanaChainScreen: {
    ...sendToken,
    minimumTransferForRent:
      "You will need to send at least {{minimumAmount}} SOL because the receiving account has not been activated on the blockchain",
    underMinimum:
      "Remaining balance should be greater than {{amount}} SOL to keep the account active on Solana blockchain",
  },
  sendTokenCardanoChainScreen: {
    ...sendToken,
    underMinimum: "Must send at least {{amount}} ADA",
  },
  sendTokenPolkadotChainScreen: {
    ...sendToken,
    underMinimum:
      "Remaining balance should be greater than {{amount}} {{symbol}} to keep the account active on Polkadot blockchain",
    minimumTransferForRent:
      "You will need to send at least {{minimumAmount}} {{symbol}} because the receiving account has not been activated on the blockchain",
    mustAboveExistentialDeposit: "You must send at least {{existentialDeposit}} DOT",
  },
  sendTokenTronChainScreen: sendToken,
  tokenDetailSolanaChainScreen: tokenDetail,
  tokenDetailCardanoChainScreen: tokenDetail,
  tokenDetailPolkadotChainScreen: tokenDetail,
  tokenDetailTronChainScreen: {
    ...tokenDetail,
    SmartContractInteraction: "Contract interaction",
  },
  transactionSolanaChainDetailScreen: transaction,
  transactionCardanoChainDetailScreen: transaction,
  transactionPolkadotChainDetailScreen: transaction,
  transactionTronChainDetailScreen: transaction,
} as const;
