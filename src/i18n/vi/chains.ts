import type { chains as english } from "../en/chains";
import type { Translation } from "../keys";

// The screens of Solana, Cardano, Polkadot and Tron read the same texts, each from a group of its own.
const sendToken = {
  invalidAddress: "Địa chỉ không hợp lệ",
  insufficientFund: "Số dư không đủ",
  required: "Bắt buộc",
  warning: "Cảnh báo",
  close: "Đóng",
  send: "Gửi",
  receiveWallet: "Ví nhận",
  placeHolderReceive: "Địa chỉ",
  balance: "Số dư",
  amount: "Số lượng",
  max: "Tối đa",
  titleFee: "Phí mạng",
  memo: "Ghi chú",
  memoIntro1: "100 ghi chú đầu tiên được miễn phí mạng, sau đó mỗi ghi chú tốn 0.0016 VYN.",
};

const tokenDetail = {
  alertTitle: "Cảnh báo",
  alertDescription: "Chưa hỗ trợ mua token này",
  alertOkButton: "OK",
  sent: "Đã gửi",
  receipt: "Đã nhận",
  pendingStatus: "Đang chờ",
  successStatus: "Đã xác nhận",
  failStatus: "Thất bại",
  titleNoteBackUp: "Cảnh báo",
  descriptionNoteBackUp: "Bạn cần sao lưu 12 từ khôi phục để dùng tính năng này!",
  labelBackupNow: "Sao lưu ngay",
  title: "Lịch sử",
  textNoTransaction: "Chưa có giao dịch",
};

const transaction = {
  leftTitle: "Chi tiết giao dịch",
  caption: "Số lượng giao dịch",
  from: "Từ",
  to: "Đến",
  time: "Thời gian",
  status: "Trạng thái",
  pendingStatus: "Đang chờ",
  failStatus: "Thất bại",
  successStatus: "Đã xác nhận",
  memo: "Ghi chú",
  gasfee: "Phí mạng",
  viewDetail: "Xem trên blockchain",
  copied: "Đã sao chép",
};

export const chains: Translation<typeof english> = {
  sendTokenSolanaChainScreen: {
    ...sendToken,
    minimumTransferForRent:
      "Bạn cần gửi ít nhất {{minimumAmount}} SOL vì tài khoản nhận chưa được kích hoạt trên blockchain",
    underMinimum: "Số dư còn lại phải lớn hơn {{amount}} SOL để tài khoản tiếp tục hoạt động trên blockchain Solana",
  },
  sendTokenCardanoChainScreen: {
    ...sendToken,
    underMinimum: "Phải gửi ít nhất {{amount}} ADA",
  },
  sendTokenPolkadotChainScreen: {
    ...sendToken,
    underMinimum:
      "Số dư còn lại phải lớn hơn {{amount}} {{symbol}} để tài khoản tiếp tục hoạt động trên blockchain Polkadot",
    minimumTransferForRent:
      "Bạn cần gửi ít nhất {{minimumAmount}} {{symbol}} vì tài khoản nhận chưa được kích hoạt trên blockchain",
    mustAboveExistentialDeposit: "Phải gửi ít nhất {{existentialDeposit}} DOT",
  },
  sendTokenTronChainScreen: sendToken,
  tokenDetailSolanaChainScreen: tokenDetail,
  tokenDetailCardanoChainScreen: tokenDetail,
  tokenDetailPolkadotChainScreen: tokenDetail,
  tokenDetailTronChainScreen: {
    ...tokenDetail,
    SmartContractInteraction: "Tương tác hợp đồng",
  },
  transactionSolanaChainDetailScreen: transaction,
  transactionCardanoChainDetailScreen: transaction,
  transactionPolkadotChainDetailScreen: transaction,
  transactionTronChainDetailScreen: transaction,
};
