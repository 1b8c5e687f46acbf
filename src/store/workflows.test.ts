import { call, fork, put, take, takeEvery, takeLatest } from "redux-saga/effects";
import { expect, test, vi } from "vitest";
import { readState, staticDispatch } from "./access";
import { createTestStore } from "./testStore";
import { setPinCodeWallet } from "./wallet/actions";

test("a failing run ends alone: its watcher and every other workflow go on", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const fail = (): Promise<void> => Promise.reject(new Error("node is down"));
  function* failing(): Generator {
    yield call(fail);
  }
  function* every() {
    yield takeEvery("EVERY", function* () {
      yield put({ type: "EVERY_RUNS" });
      yield call(failing);
    });
  }
  function* latest() {
    yield fork(failing);
    yield takeLatest("LATEST", failing);
    while (true) {
      yield take("LATEST");
      yield put({ type: "LATEST_TAKEN" });
    }
  }
  const { store, actions } = await createTestStore({ workflows: [failing, every, latest] });
  for (const type of ["EVERY", "LATEST", "EVERY", "LATEST"]) {
    store.dispatch({ type });
    await new Promise((done) => setTimeout(done));
  }
  expect(actions.map(({ type }) => type)).toEqual([
    "EVERY",
    "EVERY_RUNS",
    "LATEST",
    "LATEST_TAKEN",
    "EVERY",
    "EVERY_RUNS",
    "LATEST",
    "LATEST_TAKEN",
  ]);
});

test("code outside the screens reaches the newest store", async () => {
  const old = await createTestStore({});
  const { store } = await createTestStore({});
  staticDispatch(setPinCodeWallet());
  expect(readState()).toBe(store.getState());
  expect(store.getState().wallet.isSetupPincode).toBe(true);
  expect(old.store.getState().wallet.isSetupPincode).toBe(false);
});
