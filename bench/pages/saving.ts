import { sleeper } from "~/core/async";
import { storage } from "~/platform/storage";
import { increaseNumberNotification } from "~/store/config/actions";
import { configureStoreVYN } from "~/store/configureStore";
import { updateAllBalanceSmartContract } from "~/store/contract/actions";
import { fetchTransactionsSuccess } from "~/store/reactiveTransaction/actions";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { middle } from "../middle";

// What it takes to save a small change, with and without a long history beside it, and how often it happens.

const wallet = "0x00000000000000000000000000000000000000aa";

let writes = 0;
const set: typeof storage.set = (...entry) => {
  writes++;
  return storage.set(...entry);
};
const { store, persistor } = configureStoreVYN({ storage: { ...storage, set } });

const transfer = (index: number): TrackedTransaction => {
  const id = `0x${String(index).padStart(64, "0")}`;
  const amounts = { from: wallet, to: wallet, value: "1.5", fee: "0.0004" };
  return { id, ...amounts, hashes: [id], createdTime: index, blockTime: index, chainId: 56, status: "successful" };
};

/** In milliseconds, the middle one of many. */
async function saveOneChange() {
  const times: number[] = [];
  for (let round = 0; round < 31; round++) {
    store.dispatch(increaseNumberNotification());
    const start = performance.now();
    await persistor.flush();
    times.push(performance.now() - start);
  }
  return middle(times);
}

/** A refresh brings its balances one after the other. */
async function writesPerRefresh() {
  writes = 0;
  for (let index = 0; index < 100; index++) {
    store.dispatch(updateAllBalanceSmartContract({ token: { balance: String(index) } }));
    await sleeper(30);
  }
  await persistor.flush();
  return writes;
}

async function measure() {
  await persistor.restored;
  const alone = await saveOneChange();
  const transactions = Array.from({ length: 5000 }, (_, index) => transfer(index));
  store.dispatch(
    fetchTransactionsSuccess({ wallet, chainId: 56 }, { isFirstFetch: true, canLoadMore: false, transactions }),
  );
  await persistor.flush();
  return { alone, withHistory: await saveOneChange(), writes: await writesPerRefresh() };
}

Object.assign(globalThis, { result: measure() });
