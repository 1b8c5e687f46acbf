import { readState } from "~/store/access";
import { getListWallet } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { getWalletByEvmAddress, hostOf } from "./accounts";
import { forgetDapp } from "./trust";
import { type SessionListItem, versionsInUse } from "./versionsInUse";

// The entry point for the rest of the app. Both managers are large, and are loaded only when there are connections.

const managers = {
  1: () => import("./v1"),
  2: () => import("./v2"),
};

async function managersInUse() {
  const versions = await versionsInUse();
  return Promise.all(versions.map((version) => managers[version]()));
}

/** Reconnects the stored sessions. */
async function open() {
  await Promise.all((await managersInUse()).map(({ manager }) => manager.init()));
}

type IsMeant = (connection: SessionListItem) => boolean;

/** The wallet whose accounts a dapp knows. */
function isOf(wallet: WalletInfo): IsMeant {
  const own = Object.values(wallet).map((value) => String(value).toLowerCase());
  return ({ accounts }) => accounts.some(({ address }) => own.includes(address.toLowerCase()));
}

/** The dapps outside that a wallet is connected to. */
export async function readConnections(wallet: WalletInfo): Promise<SessionListItem[]> {
  await open();
  return (await managersInUse()).flatMap(({ manager }) => manager.list()).filter(isOf(wallet));
}

/** Ends them at once, also offline: the dapps are told when there is a connection. */
async function end(isMeant: IsMeant) {
  await open();
  for (const { manager } of await managersInUse()) await manager.end(isMeant);
}

/** The user wants nothing more of this dapp. */
export async function endConnection({ id }: Pick<SessionListItem, "id">) {
  const isMeant: IsMeant = (connection) => connection.id === id;
  await open();
  for (const { manager } of await managersInUse()) {
    for (const { metadata } of manager.list().filter(isMeant)) forgetDapp(metadata);
    await manager.end(isMeant);
  }
}

/**
 * For the start. The app may have ended as soon as the user had deleted a wallet: its sessions are ended now. Those of other
 * wallets stay: adding a wallet, which makes it the main one, does not end them.
 */
export async function resumeConnections() {
  await open();
  const isKnown = getListWallet(readState()).map(isOf);
  if (isKnown.length) await end((connection) => !isKnown.some((isMeant) => isMeant(connection)));
}

/** Before a wallet leaves, or another one takes its place. */
export const endConnectionsOf = (wallet: WalletInfo) => end(isOf(wallet));

export async function wcDeleteAllSessionsOfAccount(address: string) {
  const wallet = getWalletByEvmAddress(address);
  if (wallet) await endConnectionsOf(wallet);
}

export async function wcDeleteAllSessionsOfDApp(address: string, hostname: string) {
  const wallet = getWalletByEvmAddress(address);
  if (wallet) await end((connection) => isOf(wallet)(connection) && hostOf(connection.metadata.url) === hostname);
}

/** For a wipe: removes everything that names a wallet. */
export async function forgetConnections() {
  for (const { manager } of await managersInUse()) await manager.forget();
}

// Agreed names that nothing in the app calls. Each of the three ends the connections of both versions.

export const wcDeleteAllSessions = () => end(() => true);

export {
  wcDeleteAllSessions as wcDeleteAllSessionsV2,
  wcDeleteAllSessionsOfAccount as wcDeleteAllSessionsOfAccountV2,
  wcDeleteAllSessionsOfDApp as wcDeleteAllSessionsOfDAppV2,
};
