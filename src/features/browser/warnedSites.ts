import { searchText } from "~/core/texts";
import { buildConfig } from "~/platform/config";

/** The build setting `EXPO_PUBLIC_WARNED_SITE_URLS`. */
export const WARNED_SITE_URLS: readonly string[] = buildConfig.WARNED_SITE_URLS;

/** Whether an address contains a listed site, also as the target of a redirect. */
export const isWarnedOf = (url: string) => WARNED_SITE_URLS.some((site) => searchText(site, url));
