import { attempt } from "../attempt";
import { device } from "../device";
import type { StoreVersion } from "./api";

interface Offer {
  version: string;
  url: string;
}

async function appStore(): Promise<Offer | null> {
  const answer = await fetch(`https://itunes.apple.com/lookup?bundleId=${device.bundleId}`, { cache: "no-store" });
  const { results } = (await answer.json()) as { results: { version: string; trackViewUrl: string }[] };
  return results[0] ? { version: results[0].version, url: results[0].trackViewUrl } : null;
}

/** Google has no interface for this: the version stands among the page's data as [[["1.2.3"]]. */
async function playStore(): Promise<Offer | undefined> {
  const url = `https://play.google.com/store/apps/details?id=${device.bundleId}`;
  const answer = await fetch(`${url}&hl=en`);
  const version = answer.ok && /\[\[\["(\d+(?:\.\d+)+)"\]\]/.exec(await answer.text())?.[1];
  return version ? { version, url } : undefined;
}

const offer = () => attempt<Offer | null | undefined>(device.platform === "android" ? playStore : appStore);

/** "1.10" is newer than "1.9". */
function isNewer(version: string, than: string) {
  const parts = version.split(".").map(Number);
  const old = than.split(".").map(Number);
  const first = parts.findIndex((part, index) => part !== (old[index] ?? 0));
  return first >= 0 && (parts[first] ?? 0) > (old[first] ?? 0);
}

export const storeVersion: StoreVersion = {
  published: async () => {
    const found = await offer();
    return found === null ? null : found?.version;
  },
  newer: async () => {
    const found = await offer();
    return found && isNewer(found.version, device.appVersion) ? { url: found.url } : undefined;
  },
};
