import type { Language } from "~/core/languages";

// The opening picture is drawn before the translation engine has arrived, so its few words live apart.
const texts = {
  en: {
    codeMissing: "The app's code did not arrive",
    broken: "Something went wrong",
    tryAgain: "Try again",
    beginAnew: "Begin anew",
    whatStays: "Your wallets, contacts and open payments stay. Settings and lists begin anew.",
  },
  vi: {
    codeMissing: "Chưa tải được ứng dụng",
    broken: "Đã xảy ra lỗi",
    tryAgain: "Thử lại",
    beginAnew: "Bắt đầu lại",
    whatStays: "Ví, danh bạ và các giao dịch đang chờ vẫn được giữ. Cài đặt và danh sách sẽ trở về ban đầu.",
  },
  cn: {
    codeMissing: "应用未能加载",
    broken: "出了点问题",
    tryAgain: "重试",
    beginAnew: "重新开始",
    whatStays: "您的钱包、联系人和进行中的付款会保留，设置和列表将恢复初始状态。",
  },
} satisfies Record<Language, unknown>;

/** In the device's language: the one chosen in the app cannot be read yet. */
export function openingTexts() {
  const { locale } = Intl.DateTimeFormat().resolvedOptions();
  if (locale.startsWith("vi")) return texts.vi;
  return locale.startsWith("zh") ? texts.cn : texts.en;
}
