import type { Network } from "~/chains/catalogue/types";
import { latest } from "~/core/latest";
import { attempt } from "~/platform/attempt";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { saveLogOnSentry } from "~/services/crashLog";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "./controller";
import { chainServices, type Table, walletServices } from "./families";
import { keysAreIdle } from "./keyUse";
import { memos } from "./memos";
import type { ChainServices } from "./services";

const settingUp = latest();
const connecting = latest();
let services: Partial<ChainServices> | undefined;
let newestConnect = Promise.resolve(false);

/** A service that cannot be loaded is missing; the others do their work. */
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

/** Makes the chain services, once in the life of the app: another network restarts it. */
export async function setupAppController(network: Network, enablePolkadot: boolean, done: (ready: true) => void) {
  const stillWanted = settingUp();
  const { walletVYN, ...others } = chainServices;
  // Every chain's memos need it, whatever the wallet shows.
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

/** After this no service holds a key, and a connect that is under way brings none. */
export function forgetKeys() {
  dropKeys();
  held.contract = undefined;
  held.nftEvm = undefined;
}

/**
 * Lets the services read a wallet's keys. One that finds none stays without. Polkadot's gets them also while the chain is
 * hidden: dapps know the account and ask for its signature.
 */
export async function connectServices(wallet: WalletInfo) {
  const { walletPolkadot, ...others } = services ?? {};
  const wanted = Object.values(wallet.addressPolkadot ? { ...others, walletPolkadot } : others);
  await Promise.all(wanted.map((service) => attempt(() => service?.connectProviderNetwork(wallet))));
}

/** While the app is locked. */
let lock: { areKeysGone: boolean } | undefined;

/**
 * The app is locked: the keys go as soon as everything that was confirmed before is signed. What else a connect has made
 * stays for the screen underneath.
 */
export async function lockKeys() {
  const mine = { areKeysGone: false };
  lock = mine;
  await keysAreIdle();
  if (lock !== mine) return;
  mine.areKeysGone = true;
  dropKeys();
}

/** The owner is back. True: the services need the keys again. */
export function unlockKeys(): boolean {
  const areKeysGone = lock?.areKeysGone ?? false;
  lock = undefined;
  return areKeysGone;
}

async function connect(wallet: WalletInfo, stillWanted: () => boolean) {
  // Begun before the lock, it would bring the keys back behind it.
  if (!services || lock) return false;
  await connectServices(wallet);

  const made = services.walletApp && stillWanted() ? await make(walletServices, services.walletApp) : {};
  if (stillWanted()) Object.assign(held, made);
  return true;
}

/**
 * Connects a wallet to the chain services. False only before the set-up and while the app is locked. A call that is overtaken
 * by a later one answers what the later one does.
 */
export function connectWalletToAppController(wallet: WalletInfo): Promise<boolean> {
  forgetKeys();
  const stillWanted = connecting();
  newestConnect = connect(wallet, stillWanted).then((answer) => (stillWanted() ? answer : newestConnect));
  return newestConnect;
}
