import { renderToStaticMarkup } from "react-dom/server";
import { Provider } from "react-redux";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { AppImages } from "~/components/images/appImages";
import { loadTokenData } from "~/data/tokens/load";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { buildConfig } from "~/platform/config";
import { initChainsSupport } from "~/store/chain/actions";
import { updateLogoCrypto } from "~/store/config/actions";
import { addNewSmartContract, getPriceAllAssestSuccess, updateAllBalanceSmartContract } from "~/store/contract/actions";
import { allContractsEnableSelector } from "~/store/dashboard/selectors";
import { disableToken, enableListToken } from "~/store/settingAccount/actions";
import { createTestStore } from "~/store/testStore";
import { setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { AssetLogo, type LogoAsset } from "./AssetLogo";
import { keepLogos } from "./marketLogos";
import { getTokenLogo } from "./tokenLogo";
import { useTokenList, useTokenListMultiChains } from "./tokensOfChain";
import { sameTokens, userTokensSelector } from "./userTokens";

const wallet = { address: "0xMe", name: "Main" } as WalletInfo;
const BUSD = "0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56";
const BSC_USD = "0x55d398326f99059fF775485246999027B3197955";
const own = "0x00000000000000000000000000000000000000Ab";

const token = (address: string, more: object = {}) =>
  ({ id: `56_${address}`, address, symbol: "own", name: "", chainId: 56, decimal: 18, ...more }) as SmartContractRecord;

let store: Awaited<ReturnType<typeof createTestStore>>["store"];
beforeAll(loadTokenData);
beforeEach(async () => {
  ({ store } = await createTestStore({}));
  for (const action of [
    setInfoWallet(wallet),
    initChainsSupport(CHAINS_SUPPORT_MAINET),
    addNewSmartContract(token(BUSD.toLowerCase(), { symbol: "busd", name: "Mine", coin_id: "c5", decimal: "18" })),
    addNewSmartContract(token(own, { token_id: "c9006_town" })),
    enableListToken(wallet.address, [`56_${BUSD.toLowerCase()}`, `56_${own}`]),
  ])
    store.dispatch(action);
});

function listOf(use: () => { tokenList: TokenListToken[] }) {
  let list: TokenListToken[] = [];
  const Screen = () => {
    list = use().tokenList;
    return null;
  };
  renderToStaticMarkup(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  return list;
}

test("a picker offers the coin, the user's tokens and then the known ones", () => {
  const list = listOf(() => useTokenList(56));
  expect(list.slice(0, 4)).toMatchObject([
    { address: "bnb" },
    { name: "Mine", decimals: 18, tokenOrCoinId: "c5" },
    { address: own, name: "own", tokenOrCoinId: "c9006_town" },
    { address: buildConfig.VYN_TOKEN_BSC },
  ]);
  // The user's own entry takes the known one's place.
  expect(list.filter(({ symbol }) => symbol.toUpperCase() === "BUSD")).toHaveLength(1);
  expect(listOf(() => useTokenList(1)).some(({ address }) => address === own)).toBe(false);
});

test("all chains together name each coin once, and keep their order", () => {
  const list = listOf(() => useTokenListMultiChains([]));
  const first = ["eth", "eth-optimism", "cro", "bnb", "matic", "ftm", "eth-abitrum", "avax", "sol", BUSD.toLowerCase()];
  expect(list.slice(0, 10).map(({ address }) => address)).toEqual(first);
});

test("an open picker changes with the set of tokens, not with their prices", () => {
  const before = userTokensSelector(store.getState());
  store.dispatch(updateAllBalanceSmartContract({ [`56_${own}`]: { balance: "3" } }));
  store.dispatch(getPriceAllAssestSuccess({ c9006_town: { id: "c9006_town", price: 2 } }, "usd"));
  const dearer = userTokensSelector(store.getState());
  expect(dearer[0]?.address).toBe(own);
  expect(sameTokens(before, dearer)).toBe(true);

  // As many as before, but others.
  store.dispatch(addNewSmartContract(token("0x00000000000000000000000000000000000000Cd")));
  store.dispatch(enableListToken(wallet.address, ["56_0x00000000000000000000000000000000000000Cd"]));
  store.dispatch(disableToken(wallet.address, `56_${own}`));
  const others = userTokensSelector(store.getState());
  expect([others.length, sameTokens(before, others)]).toEqual([before.length, false]);
});

const draw = (asset: LogoAsset) =>
  renderToStaticMarkup(
    <Provider store={store}>
      <AssetLogo asset={asset} size={36} />
    </Provider>,
  );

test("the wallet shows the market's logo of a token, however its address is written", () => {
  const logo = "https://logos/own.png";
  keepLogos([{ coin: 9006, token_id: own, symbol: "OWN", name: "Own", logo }]);
  const token_id = `c9006_t${own}`;
  expect(draw({ chainId: 56, symbol: "OWN", address: own, token_id })).toContain(logo);
  expect(getTokenLogo("OWN", own, 56, undefined, token_id)).toEqual({ uri: logo });
});

test("a false token has neither the picture of the real one nor a name that reads backwards", () => {
  const letters = ">USDT<";
  expect(draw({ chainId: 56, symbol: "USDT", address: BSC_USD })).not.toContain(letters);
  expect(draw({ chainId: 56, symbol: "USDT", address: own })).toContain(letters);

  store.dispatch(addNewSmartContract(token(own, { symbol: "\u202eHTE 0001", name: "Ether\u200b" })));
  const listed = allContractsEnableSelector(store.getState()).find(
    (asset) => "address" in asset && asset.address === own,
  );
  expect(listed).toMatchObject({ symbol: "⟨202E⟩HTE 0001", name: "Ether⟨200B⟩" });
});

test("a logo is the token's own, the symbol's, one the app has seen, or a guess", () => {
  store.dispatch(updateLogoCrypto({ seen: "https://logos/seen.png", open: "http://logos/open.png" }));
  const guess = { uri: expect.stringContaining(`smartchain/assets/${own}/`) };
  const cases: [Parameters<typeof getTokenLogo>, unknown][] = [
    [["USDT", own, 56, 7, "seen"], 7],
    [["USDT", own, 56, "https://logos/own.png"], { uri: "https://logos/own.png" }],
    [["?", "ftm", 250, "crypto/ftm.png"], AppImages.crypto.ftm],
    [["Usdt", BSC_USD, 56, "", "seen"], AppImages.crypto.usdt],
    [["BNB", "bnb", 56, "", "seen"], AppImages.crypto.bnb],
    // Anyone can make a token called USDT, on any chain.
    [["USDT", own, 56, "", "seen"], { uri: "https://logos/seen.png" }],
    [["USDT", "9bLrFcHLGHuBTJw36UhPf6vSsmgB8ykLZuJWJEmRzQjC", -2, "", "seen"], { uri: "https://logos/seen.png" }],
    [["OWN", own, 56, "http://logos/own.png", "seen"], { uri: "https://logos/seen.png" }],
    [["OWN", own, 56, undefined, "open"], guess],
    // Anyone can deploy a token under any name.
    [["constructor", own, 56, undefined, "constructor"], guess],
    [["__proto__", own, 56, undefined, "__proto__"], guess],
  ];
  for (const [token, logo] of cases) expect(getTokenLogo(...token)).toEqual(logo);
});
