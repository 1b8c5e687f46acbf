import type { Network } from "~/chains/catalogue/types";
import { latest } from "~/core/latest";
import { attempt } from "~/platform/attempt";
import { OS } from "~/platform/device/os";
import { saveLogOnSentry } from "~/services/crashLog";
import { readState } from "~/store/access";
import { isEnablePolkadotChainSelector } from "~/store/dashboard/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { held } from "./controller";
import { chainServices, type Table, walletServices } from "./families";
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
  const made = await make(enablePolkadot ? chainServices : others, network);
  if (!stillWanted()) return;

  services = made;
  Object.assign(held, made);
  memos.service = held.walletVYN;
  // On Android the Polkadot service connects when it is first used.
  const idle = enablePolkadot && !OS.IS_Android ? undefined : made.walletPolkadot;
  for (const service of Object.values(made)) if (service !== idle) attempt(() => service.initProviders());
  done(true);
}

/** After this no service holds a key, and a connect that is under way brings none. */
export function forgetKeys() {
  connecting();
  newestConnect = Promise.resolve(false);
  held.contract = undefined;
  held.nftEvm = undefined;
  for (const service of Object.values(services ?? {})) service.forgetKeys();
}

async function connect(wallet: WalletInfo, stillWanted: () => boolean) {
  if (!services) return false;
  const { walletPolkadot, ...others } = services;
  const isPolkadotWanted = wallet.addressPolkadot && isEnablePolkadotChainSelector(readState());
  const wanted = Object.values(isPolkadotWanted ? services : others);
  await Promise.all(wanted.map((service) => attempt(() => service.connectProviderNetwork(wallet))));

  const made = services.walletApp && stillWanted() ? await make(walletServices, services.walletApp) : {};
  if (stillWanted()) Object.assign(held, made);
  return true;
}

/**
 * Gives the wallet's keys to the chain services. False only before the set-up; a service that finds no keys stays
 * without. A call that is overtaken by a later one answers what the later one does.
 */
export function connectWalletToAppController(wallet: WalletInfo): Promise<boolean> {
  forgetKeys();
  const stillWanted = connecting();
  newestConnect = connect(wallet, stillWanted).then((answer) => (stillWanted() ? answer : newestConnect));
  return newestConnect;
}
