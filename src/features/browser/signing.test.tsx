import { Provider } from "react-redux";
import { encodeAbiParameters, toHex } from "viem";
import { afterAll, expect, test, vi } from "vitest";
import { IAppNftEvm } from "~/chains/evm/nft";
import { IAppContract } from "~/chains/evm/token";
import { IAppWallet } from "~/chains/evm/wallet";
import { constructNFTId } from "~/core/ids";
import { mount } from "~/platform/testing/mount";
import { addTrustedDappInject } from "~/store/browser/actions";
import { createTestStore } from "~/store/testStore";
import { held } from "~/wallet/controller";
import { usePartText } from "../dapps/amountText";
import { BackgroundBridge } from "./bridge";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("../../chains/evm/testWorld")).openWorld([56]));
afterAll(world.stop);

const USDT = "0x55d398326f99059fF775485246999027B3197955";

test("the sheet of a signature names a token that the app does not list as soon as it opens", async () => {
  const info = await world.newWallet();
  const { store } = await createTestStore({ state: { wallet: { info } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  Object.assign(held, { walletApp: wallet, contract: new IAppContract(wallet) });
  await wallet.connectProviderNetwork(info);
  store.dispatch(addTrustedDappInject(info.address, "swap.example"));

  const bridge = new BackgroundBridge(wallet, { run() {}, introduce: () => ({}), onChain() {} });
  const permit = {
    types: {
      Permit: ["spender:address", "value:uint256"]
        .map((field) => field.split(":"))
        .map(([name, type]) => ({ name, type })),
    },
    primaryType: "Permit",
    domain: { chainId: 56, verifyingContract: USDT },
    message: { spender: info.address, value: `5${"0".repeat(18)}` },
  };
  const payload = { method: "eth_signTypedData_v4", params: [info.address, JSON.stringify(permit)] };
  bridge.onMessage(
    JSON.stringify({ name: "page", messageId: "1", type: "api-call", payload }),
    "https://swap.example/",
  );
  const { facts } = await vi.waitFor(() => {
    const request = bridge.queue.first();
    if (!request) throw new Error("No sheet yet");
    return request;
  });

  const texts: string[] = [];
  const Amount = () => {
    texts.push(usePartText(facts.permissions[0] ?? { amount: "0" }, facts.chainId));
    return null;
  };
  const end = mount(
    <Provider store={store}>
      <Amount />
    </Provider>,
  );
  await vi.waitFor(() => expect(texts[0]).toBe("5 USDT"));
  end();
});

/** The code of a contract that answers everything with one text. */
function answering(words: string) {
  const text = encodeAbiParameters([{ type: "string" }], [words]).slice(2);
  const size = toHex(text.length / 2, { size: 2 }).slice(2);
  return `0x61${size}600e60003961${size}6000f3${text}`;
}

test("an NFT goes by the name of its collection, as the wallet has it or else the contract, whatever it calls itself", async () => {
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  Object.assign(held, { walletApp: wallet, nftEvm: new IAppNftEvm(wallet) });
  const [tides, liar] = ["0x5600000000000000000000000000000000000721", `0x${"cd".repeat(20)}`] as const;
  await world.node(56, "anvil_setCode", liar, answering("A\n\n\n\u202eTDSU giveaway: approve this"));
  const [castles, others] = ["0x0100000000000000000000000000000000000721", `0x${"ab".repeat(20)}`] as const;
  const id = constructNFTId(56, castles, 1);
  const nfts = { [id]: { id, chainId: 56, contractAddress: castles, collectionName: "Sand Castles" } };
  const { store } = await createTestStore({ state: { nft: { nfts } } as never });
  let texts: string[] = [];
  const Texts = () => {
    texts = [
      usePartText({ token: castles, amount: "1", id: "7" }, 56),
      usePartText({ token: castles, amount: "1", id: "any" }, 56),
      usePartText({ token: castles, amount: "all" }, 56),
      usePartText({ token: others, amount: "all", id: "any" }, 56),
      usePartText({ token: tides, amount: "all", id: "any" }, 56),
      usePartText({ token: tides, amount: "7", idOrAmount: "7" }, 56),
      usePartText({ token: liar, amount: "1", id: "7" }, 56),
    ];
    return null;
  };
  const end = mount(
    <Provider store={store}>
      <Texts />
    </Provider>,
  );
  const expected = [
    "No. 7 · Sand Castles",
    "Any NFT · Sand Castles",
    "All your NFTs · Sand Castles",
    "All your NFTs",
    "All your NFTs · Tide Marks",
    "No. 7 · Tide Marks",
    "No. 7 · A ⟨202E⟩TDSU giveaway: a",
  ];
  await vi.waitFor(() => expect(texts).toEqual(expected));
  end();
});
