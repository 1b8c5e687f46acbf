import { attempt } from "../attempt";
import { device } from "../device";
import { links } from "../links";
import type { StoreVersion } from "./api";

const { bundleId } = device;

interface Listing {
  results?: { version?: string; trackViewUrl?: string }[];
}

async function appStore() {
  const answer = await fetch(`https://itunes.apple.com/lookup?bundleId=${bundleId}`, { cache: "no-store" });
  return ((await answer.json()) as Listing).results?.[0];
}

const playPage = `https://play.google.com/store/apps/details?id=${bundleId}&hl=en`;

/** Google offers no interface for this: the version stands in the page's data as [[["1.2.3"]]. */
async function playVersion() {
  const answer = await fetch(playPage);
  return answer.ok ? /\[\[\["(\d+(?:\.\d+)+)"\]\]/.exec(await answer.text())?.[1] : undefined;
}

export const storeVersion: StoreVersion =
  device.platform === "android"
    ? { published: () => attempt(playVersion), open: () => links.open(playPage) }
    : {
        published: () => attempt(async () => (await appStore())?.version),
        open: async () => links.open((await attempt(appStore))?.trackViewUrl ?? "https://apps.apple.com"),
      };
