import { registerRootComponent } from "expo";
import { View } from "react-native";
import { Provider } from "react-redux";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import { AssetRow } from "~/screens/dashboard/AssetRow";
import { TokenDashboard } from "~/screens/dashboard/TokenDashboard";
import { initChainsSupport } from "~/store/chain/actions";
import { increaseNumberNotification } from "~/store/config/actions";
import { configureStoreVYN } from "~/store/configureStore";
import { initSmartContractSupport, updateAllBalanceSmartContract } from "~/store/contract/actions";
import { enableListToken } from "~/store/settingAccount/actions";
import { setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { makeTokens } from "../chains";
import { drawsOf, watchDraws } from "./draws";

// The Wallet tab's list with a thousand tokens: which rows does a change redraw, and does it scroll as fast as a finger?

watchDraws();

const wallet = { address: "0x00000000000000000000000000000000000000aa", name: "Bench" } as WalletInfo;
const tokens = makeTokens(1000);
const { store, persistor } = configureStoreVYN();

const pause = (time: number) => new Promise((done) => setTimeout(done, time));

async function drawsAfter(...actions: Parameters<typeof store.dispatch>[0][]) {
  const before = drawsOf(AssetRow);
  for (const action of actions) store.dispatch(action);
  await pause(500);
  return drawsOf(AssetRow) - before;
}

/** Scrolls past all rows, some of them each frame, and counts the frames that came too late. */
async function scroll() {
  const scroller = [...document.querySelectorAll("div")].find(
    (element) => element.scrollHeight > 2 * element.clientHeight && getComputedStyle(element).overflowY === "auto",
  );
  if (!scroller) throw new Error("The list does not scroll");
  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  let [frames, dropped] = [0, 0];
  const end = scroller.scrollHeight;
  let last = await nextFrame();
  for (let top = 0; top < end; top += 100) {
    scroller.scrollTop = top;
    const now = await nextFrame();
    frames++;
    dropped += Math.max(0, Math.round(((now - last) * 60) / 1000) - 1);
    last = now;
  }
  return { frames, dropped };
}

async function measure() {
  await persistor.restored;
  await drawsAfter(
    setInfoWallet(wallet),
    initChainsSupport(CHAINS_SUPPORT_MAINET),
    initSmartContractSupport(Object.fromEntries(tokens.map((token) => [token.id, token]))),
    enableListToken(
      wallet.address,
      tokens.map(({ id }) => id),
    ),
  );
  const unrelated = await drawsAfter(increaseNumberNotification());
  const oneBalance = await drawsAfter(updateAllBalanceSmartContract({ [tokens[3]?.id ?? ""]: { balance: "5" } }));
  return { all: tokens.length, unrelated, oneBalance, ...(await scroll()) };
}

registerRootComponent(() => (
  <Provider store={store}>
    <TokenDashboard header={<View />} refreshing={false} onRefresh={() => {}} />
  </Provider>
));
Object.assign(globalThis, { result: measure() });
