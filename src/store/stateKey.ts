import { buildConfig } from "~/platform/config";

/** Where the whole state is stored. */
export const STATE_KEY = `persist:${buildConfig.PERSIT_KEY}`;

/** The wallets once more, for a push that finds the app closed, and for a start that finds their list damaged. */
export const WALLETS_KEY = "listWallet";
