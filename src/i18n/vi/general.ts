/*
 * Holds the Vietnamese wording for texts shared across the app, such as the bottom bar, toasts,
 * the fee question and the offline screen. The object is data only, typed through `Translation`
 * from the shape of the English table. That table is imported as a type, so this import loads no
 * English text at run time.
 */
import type { general as english } from "../en/general";
import type { Translation } from "../keys";

/**
 * Keys are lookup names and stay untranslated, even where a key is itself a sentence, as "Vừa
 * xong" is. Names in double braces must survive translation letter for letter: with `s1` as 5,
 * "{{s1}} phút trước" reads "5 phút trước". The key of that entry writes the gap as %s, the text
 * does not.
 */
export const general: Translation<typeof english> = {
  "Get Start With VYN Wallet": "Bắt đầu với Tazmi Wallet",
  searchInputPlaceholder: "Nhập nội dung tìm kiếm",
  headerBack: "Quay lại",
  headerMarket: "Thông tin thị trường",
  fieldClear: "Xóa nội dung",
  balancesShown: "Hiện số dư",
  notLoaded: "Không tải được nội dung này.",
  "Vừa xong": "Vừa xong",
  "%s phút trước": "{{s1}} phút trước",
  "%s giờ trước": "{{s1}} giờ trước",
  authen: {
    promptMessage: "Xác thực",
  },
  feeQuestion: {
    title: "Phí mạng đã tăng",
    titleAtFirst: "Đã biết phí mạng",
    notSent: "Giao dịch này chưa được gửi đi. Bạn có muốn tiếp tục với mức phí này không?",
    shown: "Phí đã hiển thị",
    now: "Phí hiện tại",
    cancel: "Hủy",
    confirm: "Xác nhận",
  },
  globalToast: {
    secretStays: "Đây có vẻ là cụm từ khôi phục hoặc khóa riêng tư. Ứng dụng không gửi đi: đừng bao giờ đưa nó cho ai",
    newWalletConnectConnection: "Đang kết nối WalletConnect...",
    walletConnectChainNotSupported: "Tazmi Wallet chưa hỗ trợ mạng này",
    walletConnectNotActiveAccount: "Tài khoản đang dùng không khớp",
    walletConnectNoAnswer: "DApp không trả lời. Hãy lấy mã mới từ DApp, kiểm tra ngày giờ của thiết bị và thử lại",
    walletConnectSwitchingChain: "Đang chuyển sang {{chainName}}",
    sendTransactionProcessingTitle: "Đang xử lý giao dịch",
    sendTransactionProcessingDescription: "Vui lòng chờ vài giây",
  },
  bottomBar: {
    labelWallet: "Ví",
    labelBrowser: "Trình duyệt",
    labelReward: "Thưởng",
    labelSetting: "Cài đặt",
  },
  offlineScreen: {
    title: "Bạn đang ngoại tuyến",
    descrption: "Không kết nối được với mạng blockchain",
    tryAgainButtonLabel: "Thử lại",
  },
  scanQRScreen: {
    title: "Quét mã QR WalletConnect",
  },
  privacyScreen: { noWebsite: "Bản dựng này không có trang web nên không có điều khoản để hiển thị." },
  missingKey: {
    title: "Tính năng chưa sẵn sàng",
    description: "Bản dựng này thiếu {{setting}}. Hãy thêm vào cấu hình để dùng tính năng này.",
  },
};
