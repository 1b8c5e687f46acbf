import { afterAll, afterEach, expect, test, vi } from "vitest";
import { buildConfig } from "~/platform/config";
import { configApiVYNScan } from "~/services/gatewayApi";
import { fetchR7QToken, fetchTokenVYNScanSuccess } from "../auth/actions";
import { createTestStore } from "../testStore";
import { chooseMainWallet } from "../wallet/actions";
import { applyReferral, fetchReferralCode, fetchReferralInfo } from "./actions";
import { referralCodeSelector, referralInfoSelector, referralLevelsSelector } from "./selectors";
import { referralSagas } from "./workflow";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("~/chains/evm/testWorld")).openWorld([56]));
afterAll(world.stop);
afterEach(() => world.weather());

async function openApp() {
  configApiVYNScan("", buildConfig.API_VYN_CHAIN);
  const [first, second] = [await world.newWallet(), await world.newWallet()];
  const state = { wallet: { info: first, listWallet: [first, second] } };
  const { store, actions } = await createTestStore({ state, workflows: [referralSagas] });
  const infoOf = ({ address }: typeof first) => referralInfoSelector(store.getState(), address);
  return { first, second, store, actions, infoOf };
}

test("what is begun for a wallet stays with it, whichever is the main one by then", async () => {
  const { first, second, store, infoOf } = await openApp();
  store.dispatch(applyReferral("SANDY"));
  store.dispatch(chooseMainWallet(second));
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
  expect(infoOf(first)).toMatchObject({ swapVolume: "48250.75", maxDepth: 4, invitedCount: 3, completedCount: 9 });
  expect(infoOf(first)?.totalReward).toMatch(/^\d+\.\d{12,18}$/);

  store.dispatch(fetchReferralInfo());
  store.dispatch(fetchReferralCode());
  await vi.waitFor(() => expect(infoOf(second)?.referralCode).toBeTruthy());
  await vi.waitFor(() => expect(infoOf(second)?.nodeCreated).toBe(false));
  expect(referralCodeSelector(store.getState(), first.address)).toBe("");
  expect(referralLevelsSelector(store.getState())).toHaveLength(4);
});

test("a friend's code is kept while the service is out of order", async () => {
  const { first, store, infoOf } = await openApp();
  await world.weather({ path: "gateway/referral/api/v1/3/referral-node", how: "down" });
  store.dispatch(applyReferral("SANDY"));
  await new Promise((done) => setTimeout(done, 1000));
  expect(infoOf(first)).toBeUndefined();
  await world.weather();
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
});

test("a login that has run out is renewed, and a figure that does not come keeps its value", async () => {
  const { first, store, actions, infoOf } = await openApp();
  store.dispatch(applyReferral("SANDY"));
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
  const before = infoOf(first);

  store.dispatch(fetchTokenVYNScanSuccess("expired", first.address));
  await world.weather({ path: "gateway/referral/api/v1/3/volume", how: "down" });
  const after = new Promise<void>((done) => store.subscribe(done));
  store.dispatch(fetchReferralInfo());
  await after;
  await vi.waitFor(() => expect(store.getState().auth.tokenVYNScan[first.address]).not.toBe("expired"));
  await new Promise((done) => setTimeout(done, 1000));
  expect(infoOf(first)).toEqual(before);
  expect(actions.filter(({ type }) => type === fetchR7QToken().type)).toHaveLength(1);
});
