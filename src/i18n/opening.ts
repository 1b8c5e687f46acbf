// The opening picture is drawn before the translation engine has arrived, so its few words live apart.
const texts = {
  en: { codeMissing: "The app's code did not arrive", broken: "Something went wrong", tryAgain: "Try again" },
  vi: { codeMissing: "Chưa tải được ứng dụng", broken: "Đã xảy ra lỗi", tryAgain: "Thử lại" },
  cn: { codeMissing: "应用未能加载", broken: "出了点问题", tryAgain: "重试" },
};

/** In the device's language: the one chosen in the app cannot be read yet. */
export function openingTexts() {
  const { locale } = Intl.DateTimeFormat().resolvedOptions();
  if (locale.startsWith("vi")) return texts.vi;
  return locale.startsWith("zh") ? texts.cn : texts.en;
}
