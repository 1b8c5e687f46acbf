// The opening picture is drawn before the translation engine has arrived, so its few words live apart.
export const openingTexts = {
  en: { codeMissing: "The app's code did not arrive", tryAgain: "Try again" },
  vi: { codeMissing: "Chưa tải được ứng dụng", tryAgain: "Thử lại" },
  cn: { codeMissing: "应用未能加载", tryAgain: "重试" },
};
