import { registerRootComponent } from "expo";
import { View } from "react-native";
import { Provider, useSelector } from "react-redux";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chains";
import type { SmartContractRecord } from "~/chains/catalogue/types";
import { TextVYN } from "~/components/TextVYN";
import { initChainsSupport } from "~/store/chain/actions";
import { increaseNumberNotification } from "~/store/config/actions";
import { configureStoreVYN } from "~/store/configureStore";
import { initSmartContractSupport, updateAllBalanceSmartContract } from "~/store/contract/actions";
import { dashboardCellSelector, dashboardKeysSelector } from "~/store/dashboard/selectors";
import { enableListToken } from "~/store/settingAccount/actions";
import type { RootState } from "~/store/types";
import { setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";

// The wallet's tokens, drawn row by row from the store: how many rows does a change redraw?

const wallet = { address: "0x00000000000000000000000000000000000000aa", name: "Bench" } as WalletInfo;
const addresses = Array.from({ length: 300 }, (_, index) => `0x${String(index).padStart(40, "0")}`);
const tokens = addresses.map((address): SmartContractRecord => {
  const token = { address, id: `56_${address}`, token_id: `c9006_t${address}`, chainId: 56, decimal: 18 };
  return { ...token, name: address, symbol: "T", description: "", url: "" };
});
const { store, persistor } = configureStoreVYN();

let draws = 0;
function Row({ id }: { id: string }) {
  draws++;
  const cell = useSelector((state: RootState) => dashboardCellSelector(state, id));
  return <TextVYN>{cell && "balance" in cell ? cell.balance : cell?.name}</TextVYN>;
}

function Rows() {
  const keys = useSelector(dashboardKeysSelector);
  return (
    <View>
      {keys.map((key) => (
        <Row key={key} id={key} />
      ))}
    </View>
  );
}

async function drawsAfter(...actions: Parameters<typeof store.dispatch>[0][]) {
  draws = 0;
  for (const action of actions) store.dispatch(action);
  await new Promise((done) => setTimeout(done, 300));
  return draws;
}

async function measure() {
  await persistor.restored;
  const all = await drawsAfter(
    setInfoWallet(wallet),
    initChainsSupport(CHAINS_SUPPORT_MAINET),
    initSmartContractSupport(Object.fromEntries(tokens.map((token) => [token.id, token]))),
    enableListToken(
      wallet.address,
      tokens.map(({ id }) => id),
    ),
  );
  const unrelated = await drawsAfter(increaseNumberNotification());
  const oneBalance = await drawsAfter(updateAllBalanceSmartContract({ [tokens[7]?.id ?? ""]: { balance: "5" } }));
  return { all, unrelated, oneBalance };
}

registerRootComponent(() => (
  <Provider store={store}>
    <Rows />
  </Provider>
));
Object.assign(globalThis, { result: measure() });
