import type { chains as english } from "../en/chains";
import type { Translation } from "../keys";

// The screens of Solana, Cardano, Polkadot and Tron read the same texts, each from a group of its own.
const sendToken = {
  invalidAddress: "地址无效",
  insufficientFund: "余额不足",
  required: "必填",
  warning: "警告",
  close: "关闭",
  send: "发送",
  receiveWallet: "收款钱包",
  placeHolderReceive: "地址",
  balance: "余额",
  amount: "数量",
  max: "最大",
  titleFee: "网络费",
  memo: "备注",
  memoIntro1: "前 100 条备注免网络费，之后每条备注需支付 0.0016 VYN。",
};

const tokenDetail = {
  alertTitle: "警告",
  alertDescription: "暂不支持购买该代币",
  alertOkButton: "确定",
  sent: "已发送",
  receipt: "已接收",
  pendingStatus: "待确认",
  successStatus: "已确认",
  failStatus: "失败",
  titleNoteBackUp: "警告",
  descriptionNoteBackUp: "请先备份 12 个助记词，才能使用此功能！",
  labelBackupNow: "立即备份",
  title: "历史记录",
  textNoTransaction: "暂无交易",
};

const transaction = {
  leftTitle: "交易详情",
  caption: "交易数量",
  from: "发送方",
  to: "接收方",
  time: "时间",
  status: "状态",
  pendingStatus: "待确认",
  failStatus: "失败",
  successStatus: "已确认",
  memo: "备注",
  gasfee: "网络费",
  viewDetail: "在区块浏览器中查看",
  copied: "已复制",
};

export const chains: Translation<typeof english> = {
  sendTokenSolanaChainScreen: {
    ...sendToken,
    minimumTransferForRent: "收款账户尚未在区块链上激活，至少需要发送 {{minimumAmount}} SOL",
    underMinimum: "剩余余额须大于 {{amount}} SOL，才能让账户在 Solana 区块链上保持激活",
  },
  sendTokenCardanoChainScreen: {
    ...sendToken,
    underMinimum: "至少需要发送 {{amount}} ADA",
  },
  sendTokenPolkadotChainScreen: {
    ...sendToken,
    underMinimum: "剩余余额须大于 {{amount}} {{symbol}}，才能让账户在 Polkadot 区块链上保持激活",
    minimumTransferForRent: "收款账户尚未在区块链上激活，至少需要发送 {{minimumAmount}} {{symbol}}",
    mustAboveExistentialDeposit: "至少需要发送 {{existentialDeposit}} DOT",
  },
  sendTokenTronChainScreen: sendToken,
  tokenDetailSolanaChainScreen: tokenDetail,
  tokenDetailCardanoChainScreen: tokenDetail,
  tokenDetailPolkadotChainScreen: tokenDetail,
  tokenDetailTronChainScreen: {
    ...tokenDetail,
    SmartContractInteraction: "合约交互",
  },
  transactionSolanaChainDetailScreen: transaction,
  transactionCardanoChainDetailScreen: transaction,
  transactionPolkadotChainDetailScreen: transaction,
  transactionTronChainDetailScreen: transaction,
};
