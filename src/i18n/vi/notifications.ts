/*
 * Holds the Vietnamese titles and descriptions that report how an operation ended, among them
 * transfers, revoked permissions, cross-chain moves, reward claims and swaps, plus the dialogs
 * about a new version and about stored data. Outcomes come as pairs of title and description, and
 * the dialogs add button labels. As in the general texts, the type comes from the English table
 * and the values are plain strings with named gaps.
 */
import type { notifications as english } from "../en/notifications";
import type { Translation } from "../keys";

/**
 * Gaps are matched by name, so a sentence may order them freely: the two revoke descriptions put
 * `spender` and `symbol` in opposite order. With `amount` 2 and `symbol` DOT, the transfer text
 * ends in "2 DOT". Swap texts have no separate symbol, so `paid`, `bought` and `allowed` must
 * bring their own unit. `swapAllowedFailedDescription` sends the user to a place in the settings
 * by its label, "Quyền truy cập", and has to change along with that label. The data dialogs
 * describe different states, unreadable, set aside, not erased and not saved, so their advice is
 * not interchangeable.
 */
export const notifications: Translation<typeof english> = {
  notifee: {
    sendTokenFailedTitle: "Giao dịch thất bại",
    sendTokenFailedDescription: "Chuyển {{amount}} {{symbol}} không thành công. Vui lòng thử lại",
    sendTokenSuccessTitle: "Giao dịch thành công",
    sendTokenSuccessDescription: "Chúc mừng! Bạn đã chuyển thành công {{amount}} {{symbol}}",
    modalNewVersionTitle: "Thông báo",
    modalNewVersionDescription: "Đã có phiên bản mới trên cửa hàng ứng dụng",
    modalNewVersionCancelButton: "Bỏ qua",
    modalNewVersionOkButton: "Cập nhật ngay",
    revokeSuccessTitle: "Đã thu hồi quyền",
    revokeSuccessDescription: "{{spender}} không còn quyền dùng {{symbol}} của bạn",
    revokeFailedTitle: "Chưa thu hồi được quyền",
    revokeFailedDescription: "Chưa thu hồi được quyền dùng {{symbol}} của {{spender}}",
    crosschainReadyToClaimTitle: "Có khoản chuyển liên chuỗi chờ nhận",
    crosschainReadyToClaimDescription: "Mở màn hình Thông báo để nhận {{symbol}}",
    crosschainSuccessTitle: "Chuyển liên chuỗi thành công",
    crosschainSuccessDescription: "Chúc mừng! {{symbol}} đã được chuyển liên chuỗi",
    crosschainFailedTitle: "Chuyển liên chuỗi thất bại",
    crosschainFailedDescription:
      "Chuyển liên chuỗi {{symbol}} không thành công. Vui lòng thử lại sau hoặc liên hệ đội ngũ hỗ trợ để biết thêm",
    referralClaimSuccessTitle: "Nhận thưởng thành công",
    referralClaimFailedTitle: "Nhận thưởng thất bại",
    referralClaimSuccessDescription: "Bạn đã nhận {{amount}} {{symbol}}",
    referralClaimFailedDescription: "Bạn chưa nhận được {{amount}} {{symbol}}",
    swapSuccessTitle: "Hoán đổi thành công",
    swapSuccessDescription: "Chúc mừng! Đã hoán đổi xong {{paid}} lấy {{bought}}",
    swapFailedTitle: "Hoán đổi thất bại",
    swapFailedDescription: "Hoán đổi {{paid}} lấy {{bought}} không thành công. Vui lòng thử lại",
    swapAllowedFailedTitle: "Hoán đổi thất bại, quyền đã cấp có thể vẫn còn",
    swapAllowedFailedDescription:
      "Hoán đổi {{paid}} lấy {{bought}} không thành công. Sàn có thể vẫn dùng được số {{allowed}} này: hãy thu hồi trong Cài đặt, mục Quyền truy cập",
    sendNFTSuccessTitle: "Chuyển NFT thành công",
    sendNFTSuccessDescription: "Đã gửi {{nftName}}",
    sendNFTFailedTitle: "Chuyển NFT thất bại",
    sendNFTFailedDescription: "Chưa gửi được {{nftName}}. Vui lòng thử lại sau",
    modalDataUnreadableTitle: "Ứng dụng không đọc được dữ liệu",
    modalDataUnreadableDescription:
      "Những gì bạn làm lúc này sẽ không được lưu. Hãy mở lại ứng dụng; các ví của bạn vẫn còn đó.",
    modalDataUnreadableOkButton: "Mở lại",
    modalDataSetAsideTitle: "Dữ liệu ứng dụng bị hỏng",
    modalDataSetAsideDescription:
      "Ứng dụng không đọc được một phần dữ liệu đã lưu. Ứng dụng đã cất riêng một bản và bắt đầu lại với phần đó. Nếu thiếu ví nào, hãy nhập lại bằng cụm từ khôi phục.",
    modalDataSetAsideOkButton: "Đã hiểu",
    modalNotErasedTitle: "Một số khóa vẫn còn trên thiết bị này",
    modalNotErasedDescription: "Kho bảo mật từ chối xóa chúng. Ứng dụng sẽ thử lại mỗi lần khởi động.",
    modalNotErasedOkButton: "Đã hiểu",
    modalDataUnsavedTitle: "Thay đổi chưa được lưu",
    modalDataUnsavedDescription:
      "Thiết bị không cho ứng dụng lưu dữ liệu, có thể vì bộ nhớ đã đầy. Bạn chỉ có thể thêm hoặc xóa ví khi đã có chỗ trống.",
    modalDataUnsavedOkButton: "Đã hiểu",
  },
};
