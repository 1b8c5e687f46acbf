/*
 * Checks on every listed chain of both networks that a new account has coins, tokens and, where a
 * service tells it, a history. One world serves the whole file. For each network a fresh wallet is
 * made and the app's controllers are set up once; then the chains are tested concurrently, each
 * through its own service.
 */
import { afterAll, beforeAll, describe, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import type { Network } from "~/chains/catalogue/types";
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { configApiVYNScan, setStoreApiVYN } from "~/services/gatewayApi";
import { setNetworkAction } from "~/store/config/actions";
import { BASE_QUERY } from "~/store/reactiveTransaction/paging";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { serviceOf } from "~/wallet/controller";
import { connectWalletToAppController, setupAppController } from "~/wallet/setupController";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

/**
 * Hoisted so that the world is open before the imports above are evaluated.
 */
const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld("all"));
afterAll(world.stop);

/** No service tells what happened there. */
const WITHOUT_HISTORY: number[] = [
  ChainId.ATLETA_TESTNET,
  ChainId.GORLI,
  ChainId.ZKSYNC_TESTNET,
  ChainId.SCROLL_TESTNET,
];

/**
 * A balance as text that starts with 1 to 9: "25" passes, while "0" and "0.5" do not.
 */
const more = expect.stringMatching(/^[1-9]/);

describe.each([
  { network: "mainet" as Network, chains: CHAINS_SUPPORT_MAINET, tokens: SMART_CONTRACTS_MAINET },
  { network: "testnet" as Network, chains: CHAINS_SUPPORT_TESTNET, tokens: SMART_CONTRACTS_TESTNET },
])("on $network", ({ network, chains, tokens }) => {
  let info: WalletInfo;
  beforeAll(async () => {
    info = await world.newPhraseWallet(network);
    const { store } = await createTestStore({ state: { wallet: { info } } });
    store.dispatch(setNetworkAction(network));
    // The VYN chain's history comes from the gateway.
    setStoreApiVYN(store);
    configApiVYNScan("", buildConfig.API_VYN_CHAIN_TESTNET);
    // Turns the callback into a promise, so the wallet connects only after the controller has
    // reported back.
    await new Promise((done) => setupAppController(network, true, done));
    await connectWalletToAppController(info);
  });

  test.concurrent.each(chains)(
    "a new account has its coins and tokens on $name, and a history",
    async ({ chainId }) => {
      const ids = tokens.filter((token) => token.chainId === chainId).map(({ id }) => id);
      const expected = {
        coin: { balance: more },
        tokens: Object.fromEntries(ids.map((id) => [id, { balance: more }])),
      };
      const service = serviceOf(chainId);
      // Repeats the whole block until nothing in it throws, as balances and history may arrive
      // late. Chains without history are done once their balances fit.
      await vi.waitFor(async () => {
        expect(await service?.readBalances(chainId, ids)).toMatchObject(expected);
        if (WITHOUT_HISTORY.includes(chainId)) return;
        const history = await service?.readHistory({ ...BASE_QUERY, address: info.address, chainId });
        expect(history?.transactions.at(-1)?.status).toBe("successful");
      });
      // Reached only after success; a chain whose test failed is left to world.stop.
      world.end(chainId);
    },
  );
});
