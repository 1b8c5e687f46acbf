import { searchText } from "~/core/texts";
import { buildConfig } from "~/platform/config";

export const WARNED_SITE_URLS: readonly string[] = buildConfig.WARNED_SITE_URLS;

/** Whether an address names a listed site anywhere, also as where it leads on to. */
export const isWarnedOf = (url: string) => WARNED_SITE_URLS.some((site) => searchText(site, url));
