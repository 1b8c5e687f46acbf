import { translate } from "~/i18n";
import { buildConfig } from "~/platform/config";

export type Setting = keyof typeof buildConfig;

/** Says which of these settings this build lacks. Undefined if it has them all. */
export function missingSetting(...needed: Setting[]) {
  const setting = needed.find((name) => !buildConfig[name]);
  return setting && translate("missingKey.description", { setting });
}
