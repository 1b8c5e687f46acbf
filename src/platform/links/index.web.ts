import { buildConfig } from "../config";
import { testDevice } from "../testDevice";
import type { Links } from "./api";

const scripts = ["javascript:", "data:", "blob:", "vbscript:"];

export const links: Links = {
  async open(url) {
    // A script address would run as this very page, beside the wallet's keys. The parser sees through disguises.
    if (!URL.canParse(url) || scripts.includes(new URL(url).protocol)) return false;
    window.open(url, "_blank", "noopener");
    return true;
  },
  // A page's own address is no link into the app: only a journey brings links.
  first: async () => testDevice().link,
  listen(heard) {
    if (!buildConfig.hasTestSwitches) return () => {};
    const tell = (event: Event) => heard((event as CustomEvent<string>).detail);
    globalThis.addEventListener?.("link", tell);
    return () => globalThis.removeEventListener?.("link", tell);
  },
};
