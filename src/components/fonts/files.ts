import bold from "~/assets/fonts/BeVietnamPro-Bold.ttf";
import medium from "~/assets/fonts/BeVietnamPro-Medium.ttf";
import regular from "~/assets/fonts/BeVietnamPro-Regular.ttf";
import semiBold from "~/assets/fonts/BeVietnamPro-SemiBold.ttf";
import inter from "~/assets/fonts/Inter-Medium.ttf";
import icons from "~/assets/fonts/icomoon.ttf";

/** Every font of the app by its family name. */
export const fontFiles = {
  "BeVietnamPro-Regular": regular,
  "BeVietnamPro-Medium": medium,
  "BeVietnamPro-SemiBold": semiBold,
  "BeVietnamPro-Bold": bold,
  "Inter-Medium": inter,
  icomoon: icons,
};
