/*
 * Runs the referral sagas in a test store against a simulated world, whose `weather` call puts
 * chosen service paths out of order and, called without arguments, puts them right again. A test
 * dispatches an action, then polls the selectors until the saga's result has reached the state.
 * The restart test goes by storage and the service's own answers instead. Between them they cover
 * which wallet a code belongs to, and what survives an outage, a restart or an expired login.
 */
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { withReferralLogin } from "~/keys/withReferralLogin";
import { buildConfig } from "~/platform/config";
import { storage } from "~/platform/storage";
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
// An outage set by one test would otherwise reach the next, since they all share one world.
afterEach(() => world.weather());

async function openApp() {
  configApiVYNScan("", buildConfig.API_VYN_CHAIN);
  const [first, second] = [await world.newWallet(), await world.newWallet()];
  const state = { wallet: { info: first, listWallet: [first, second] } };
  const { store, actions } = await createTestStore({ state, workflows: [referralSagas] });
  // Reads the state afresh at each call, so it can be polled inside `waitFor`.
  const infoOf = ({ address }: typeof first) => referralInfoSelector(store.getState(), address);
  return { first, second, store, actions, infoOf };
}

test("what is begun for a wallet stays with it, whichever is the main one by then", async () => {
  const { first, second, store, infoOf } = await openApp();
  store.dispatch(applyReferral("SANDY"));
  // The saga has already picked its wallet while the first dispatch ran, so this switch must not
  // redirect the code.
  store.dispatch(chooseMainWallet(second));
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
  expect(infoOf(first)).toMatchObject({ swapVolume: "48250.75", maxDepth: 4, invitedCount: 3, completedCount: 9 });
  expect(infoOf(first)?.totalReward).toMatch(/^\d+\.\d{12,18}$/);

  store.dispatch(fetchReferralInfo());
  store.dispatch(fetchReferralCode());
  await vi.waitFor(() => expect(infoOf(second)?.referralCode).toBeTruthy());
  await vi.waitFor(() => expect(infoOf(second)?.nodeCreated).toBe(false));
  expect(referralCodeSelector(store.getState(), first.address)).toBe("");
  // The second wallet is the main one now. Its 404 answer stores a `maxDepth` of 4, which gives
  // level 1 plus three deeper levels, all at 0.
  expect(referralLevelsSelector(store.getState())).toHaveLength(4);
});

test.each([
  ["the service", "gateway/referral/api/v1/3/referral-node"],
  ["the login, which has run out,", "gateway/auth-service/"],
])("a friend's code is kept while %s is out of order", async (_, path) => {
  const { first, store, infoOf } = await openApp();
  store.dispatch(fetchTokenVYNScanSuccess("expired", first.address));
  await world.weather({ path, how: "down" });
  store.dispatch(applyReferral("SANDY"));
  // The first pause between tries is 2 seconds. After 1 second the saga is still waiting, and it
  // stores figures only once its tries are over.
  await new Promise((done) => setTimeout(done, 1000));
  expect(infoOf(first)).toBeUndefined();
  await world.weather();
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
});

test.each([
  ["the wallet that it was opened for, though another one is the main one", 1, 1],
  ["none where that wallet was deleted", 3, undefined],
  ["the first one where there was none yet", undefined, 0],
])("after a restart a friend's code that waited goes to %s", async (_, meant, gets) => {
  configApiVYNScan("", buildConfig.API_VYN_CHAIN);
  const all = await Promise.all([0, 1, 2, 3].map(world.newWallet));
  // The fourth wallet exists but is not listed, so it plays the deleted one in the row where
  // `meant` is 3.
  const listWallet = all.slice(0, 3);
  // Storage has to be filled before the store is made, because the kept code is read once, when
  // the sagas start.
  await storage.set("referral", "SANDY");
  if (meant === undefined) await storage.remove("referralWallet");
  else await storage.set("referralWallet", all[meant]?.address ?? "");

  // The main wallet is the third, which no row expects to get the code. The PIN flag matters, too:
  // without it an applied code stays in storage and the wait below would not end.
  const state = { wallet: { info: all[2], listWallet, isSetupPincode: true } };
  await createTestStore({ state, workflows: [referralSagas] });
  await vi.waitFor(async () => expect(await storage.keys()).not.toContain("referral"));
  const asked = listWallet.map((wallet) => withReferralLogin(wallet, (api) => api.getReferralInfo()));
  // Keeps the positions of the wallets that the service knows: answers of no, yes, no give [1].
  const found = (await Promise.all(asked)).flatMap(({ ok }, at) => (ok ? at : []));
  expect(found).toEqual(gets === undefined ? [] : [gets]);
});

test("a login that has run out is renewed, and a figure that does not come keeps its value", async () => {
  const { first, store, actions, infoOf } = await openApp();
  store.dispatch(applyReferral("SANDY"));
  await vi.waitFor(() => expect(infoOf(first)?.nodeCreated).toBe(true));
  const before = infoOf(first);

  store.dispatch(fetchTokenVYNScanSuccess("expired", first.address));
  // Only the volume fails, so `swapVolume` has to come from the earlier state while the other
  // figures are fetched again.
  await world.weather({ path: "gateway/referral/api/v1/3/volume", how: "down" });
  const after = new Promise<void>((done) => store.subscribe(done));
  store.dispatch(fetchReferralInfo());
  await after;
  await vi.waitFor(() => expect(store.getState().auth.tokenVYNScan[first.address]).not.toBe("expired"));
  await new Promise((done) => setTimeout(done, 1000));
  expect(infoOf(first)).toEqual(before);
  // Counted over the whole test, although a single refresh puts five requests to the service.
  expect(actions.filter(({ type }) => type === fetchR7QToken().type)).toHaveLength(1);
});
