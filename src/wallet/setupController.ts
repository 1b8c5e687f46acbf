import type { Network } from "~/chains/catalogue/types";
import { latest } from "~/core/latest";
import { whenKeysAreIdle } from "~/keys/keyUse";
import { memos } from "~/payments/memos";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { saveLogOnSentry } from "~/services/crashLog";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "./controller";
import { chainServices, type Table, walletServices } from "./families";
import type { ChainServices } from "./services";

const settingUp = latest();
const connecting = latest();
let services: Partial<ChainServices> | undefined;
let newestConnect = Promise.resolve(false);

/** A service that cannot be loaded is left out; the others work without it. */
async function make<Services, Argument>(table: Table<Services, Argument>, argument: Argument) {
  const made: Partial<Services> = {};
  const names = Object.keys(table) as (keyof Services)[];
  await Promise.all(
    names.map(async (name) => {
      try {
        const Service = await table[name]?.();
        if (Service) made[name] = new Service(argument);
      } catch (error) {
        saveLogOnSentry(`VYNController - ${String(name)} - ${error}`);
      }
    }),
  );
  return made;
}

/** Creates the chain services, once: a change of the network restarts the app. */
export async function setupAppController(network: Network, enablePolkadot: boolean, done: (ready: true) => void) {
  const stillWanted = settingUp();
  const { walletVYN, ...others } = chainServices;
  // Needed for the memos of all chains, also when the VYN chain is hidden.
  const made = await make(buildConfig.VYN_CHAIN ? chainServices : others, network);
  if (!stillWanted()) return;

  services = made;
  Object.assign(held, made);
  memos.service = held.walletVYN;
  // On Android the Polkadot service connects when it is first used.
  const idle = enablePolkadot && !OS.IS_Android ? undefined : made.walletPolkadot;
  for (const service of Object.values(made)) if (service !== idle) attempt(() => service.initProviders());
  done(true);
}

function dropKeys() {
  connecting();
  newestConnect = Promise.resolve(false);
  for (const service of Object.values(services ?? {})) service.forgetKeys();
}

/** Removes the keys from all services, and cancels a connect that is under way. */
export function forgetKeys() {
  dropKeys();
  held.contract = undefined;
  held.nftEvm = undefined;
}

/**
 * Lets the services read a wallet's keys. Polkadot's gets them also when the chain is hidden: dapps may ask for its signature.
 */
export async function connectServices(wallet: WalletInfo) {
  const { walletPolkadot, ...others } = services ?? {};
  const wanted = Object.values(wallet.addressPolkadot ? { ...others, walletPolkadot } : others);
  await Promise.all(wanted.map((service) => attempt(() => service?.connectProviderNetwork(wallet))));
}

/** Undefined unless the app is locked. */
let lock: { areKeysGone: boolean } | undefined;

/**
 * For the lock: removes the keys once every action that was confirmed before is signed. The contracts stay, since the
 * screen under the lock uses them.
 */
export async function lockKeys() {
  const mine = { areKeysGone: false };
  lock = mine;
  await whenKeysAreIdle();
  if (lock !== mine) return;
  mine.areKeysGone = true;
  dropKeys();
}

/** After the lock. True: the services need the keys again. */
export function unlockKeys(): boolean {
  const areKeysGone = lock?.areKeysGone ?? false;
  lock = undefined;
  return areKeysGone;
}

async function connect(wallet: WalletInfo, stillWanted: () => boolean) {
  // A connect that began before the lock must not bring the keys back.
  if (!services || lock) return false;
  await connectServices(wallet);

  const made = services.walletApp && stillWanted() ? await make(walletServices, services.walletApp) : {};
  if (stillWanted()) Object.assign(held, made);
  return true;
}

/**
 * Connects a wallet to the chain services. False before the set-up and while the app is locked. When a later call comes
 * first, both return that one's result.
 */
export function connectWalletToAppController(wallet: WalletInfo): Promise<boolean> {
  forgetKeys();
  const stillWanted = connecting();
  newestConnect = connect(wallet, stillWanted).then((answer) => (stillWanted() ? answer : newestConnect));
  return newestConnect;
}
