import type { openWorld } from "~/chains/evm/testWorld";
import { AddressZero } from "~/core/evmAddress";
import { endRun } from "~/platform/testing/keyval";
import type { WalletInfo } from "~/store/wallet/state";
import type { SwapEnd } from "./pendingSwaps";
import type { SwapOrder } from "./types";

export const eth = { chainId: 1, address: "eth", symbol: "ETH", name: "Ether", decimals: 18 };
export const usdt = {
  chainId: 1,
  address: "0xdAC17F958D2ee523a2206206994597C13D831ec7",
  symbol: "USDT",
  name: "Tether USD",
  decimals: 6,
};
let kill = () => {};
/** A new run of the app, which finds what the last one has stored, but for the state: that was not written any more. */
export async function startApp(info: WalletInfo) {
  kill();
  endRun();
  const [{ createTestStore }, { IAppWallet }, { held }, { IAppContract }, { AggregatorSwap }, swaps] =
    await Promise.all([
      import("~/store/testStore"),
      import("~/chains/evm/wallet"),
      import("~/wallet/controller"),
      import("~/chains/evm/token"),
      import("./aggregator"),
      import("./pendingSwaps"),
    ]);
  const { store } = await createTestStore({ state: { wallet: { info, listWallet: [info] } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  Object.assign(held, { walletApp: wallet, contract: new IAppContract(wallet) });
  await wallet.connectProviderNetwork(info);
  await wallet.readBalances(1, []);
  kill = () => {
    wallet.providers = {};
    // An app that has ended gets no answer, not even an error after which it would clean up.
    wallet.withFailover = () => new Promise(() => {});
    wallet.forgetKeys();
  };
  const ends: boolean[] = [];
  const screen: { isSeen: boolean } & Partial<SwapEnd> = { isSeen: true };
  swaps.onSwapEnd((end) => {
    ends.push(end.isDone);
    Object.assign(screen, end);
    return screen.isSeen;
  });

  /** What a user has before them when they press "Confirm". */
  async function order(from: typeof eth, to: typeof eth, amount: string, market = "kyber", isProtected = false) {
    const client = await wallet.providers[1]?.client();
    if (!client) throw new Error("No client");
    const addressOf = ({ address }: typeof eth) => (address === "eth" ? AddressZero : address);
    const units = String(BigInt(Number(amount) * 1000) * 10n ** BigInt(from.decimals - 3));
    const routes = await AggregatorSwap.getRoutes("ethereum", addressOf(from), addressOf(to), units, {
      userAddress: info.address,
      slippage: "0.5",
      amountOut: "0",
      feeAmount: "0",
      type: "swap",
      fromToken: from,
      toToken: to,
      client,
    });
    const route = routes.find(({ type }) => type === market);
    if (!route) throw new Error("No route");
    const shown = { ...route, wholeFee: route.estimatedGas };
    return {
      chainId: 1,
      wallet: info.address,
      route: shown,
      from,
      to,
      amount,
      slippage: 0.5,
      expiry: 20,
      expiresAt: Date.now() + 20 * 60_000,
      isProtected,
    } as SwapOrder;
  }
  return { wallet, store, swaps, ends, screen, order };
}

/** What the chain says, past everything that stands between it and the app. */
export const readerOf = ({ node }: Awaited<ReturnType<typeof openWorld>>) => {
  const word = (value: string) => value.slice(2).padStart(64, "0");
  const call = async (to: string, data: string) => BigInt(await node(1, "eth_call", { to, data }, "latest"));
  return {
    sentBy: async (address: string) => Number(await node(1, "eth_getTransactionCount", address, "latest")),
    balanceOf: (token: string, owner: string) => call(token, `0x70a08231${word(owner)}`),
    allowanceOf: (token: string, owner: string, spender: string) =>
      call(token, `0xdd62ed3e${word(owner)}${word(spender)}`),
  };
};
