import type { openWorld } from "~/chains/evm/testWorld";
import { IAppWallet } from "~/chains/evm/wallet";
import { createTestStore } from "~/store/testStore";
import { held } from "./controller";

export type World = Awaited<ReturnType<typeof openWorld>>;

/** A new main wallet, connected to the EVM chains of a test's world. On one of them it has its first coins and tokens. */
export async function openWallet(world: World, chainId = 1) {
  const info = await world.newWallet();
  const { store } = await createTestStore({ state: { wallet: { info, listWallet: [info] } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  held.walletApp = wallet;
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(chainId, []);
  return { info, store, wallet };
}
