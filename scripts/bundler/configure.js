const { registerInWaves } = require("./waves");

/*
 * This folder decides what the bundles hold, how they are cut and in which order they run. It goes into the insides of
 * Expo 56 and Metro 0.84, so look at it with every new release of theirs. The app also works without any of it, only larger:
 * PLAIN_BUNDLES in `.env.example` leaves it out, as `npm run dev` does.
 *
 * - This file leaves out what nobody needs.
 * - `splitShared.mjs` cuts the one file that all parts of the browser app would share, which is loaded before the first
 *   screen, from 540 to 250 kB; `src/app/loadShared.web.ts` brings the rest. `npm test build` fails when the first files
 *   grow beyond `bench/sizeLimits.ts`.
 * - `waves.js` and `importInWaves.js` let the modules of a phone's bundle register themselves when they are needed, instead
 *   of all before the first picture. `npm run build:phones` fails when the app no longer starts that way, and
 *   `npm run bench` says what it saves.
 */

// Corners of packages that the browser build has no use for, and that would come before the first screen. Lists that move,
// and the navigator's look at a facility that browsers lack, bring the toolkit's old lists, dialogs and more. Headers are the
// app's own, and so is the reading of links (`src/features/links`).
const unused = [
  "../InteractionManager",
  "./components/AnimatedFlatList",
  "./components/AnimatedSectionList",
  "./Header/Header.js",
  "./views/Header/Header.js",
  "./Header.js",
  "./getStateFromPath.js",
];

/** Changes the toolkit's own settings for a project. */
module.exports = function configure(config) {
  // Else a package that offers its code in two forms arrives in both.
  const conditions = config.resolver.unstable_conditionsByPlatform;
  conditions.web.push("module");
  for (const phone of ["android", "ios"]) conditions[phone] = [...(conditions[phone] ?? []), "import"];
  // WalletConnect needs viem only to check how somebody signed in at a dapp.
  const isNeedless = (name, { originModulePath }) => name === "viem" && /@walletconnect.utils/.test(originModulePath);
  // Crash reports hold no recording of the screen, and the app's pictures no style sheets.
  const isUnusedOnPhones = (name, { originModulePath }) =>
    /^@sentry-internal\/(replay|feedback)/.test(name) ||
    (name === "./css" && originModulePath.includes("react-native-svg"));
  const isUnused = (name, context, platform) =>
    platform === "web" ? unused.includes(name) : isUnusedOnPhones(name, context);
  const { resolveRequest } = config.resolver;
  config.resolver.resolveRequest = (context, name, platform) =>
    isUnused(name, context, platform) || isNeedless(name, context)
      ? { type: "empty" }
      : resolveRequest(context, name, platform);
  return registerInWaves(config);
};
