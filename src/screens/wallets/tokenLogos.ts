import { AppImages, type Picture } from "~/components/images/appImages";
import { buildConfig } from "~/platform/config";

/** Logos that no list on the web has, by lower-case price id. */
export const LOCAL_TOKEN_LOGOS: Readonly<Record<string, Picture | undefined>> = {
  [`c9006_t${buildConfig.VUZ_TOKEN_BSC.toLowerCase()}`]: AppImages.crypto.vuz,
};
