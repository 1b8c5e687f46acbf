/*
 * Runs the login and push workflow from the app's store through its HTTP client to a sandbox
 * backend on a local port, and checks what arrives there. `asked` collects the requests and
 * `answer` decides how they are met; both are reset before each test, while one server serves them
 * all. Wallets get new random keys each time, so no test meets a device that another has
 * registered. The work goes on after a dispatch returns, so results are awaited by polling.
 */
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { sleeper } from "~/core/async";
import { signPersonalMessage } from "~/keys/evmSignature";
import { prepareToEndPushes } from "~/keys/login";
import { keychainStorage } from "~/keys/storedSecrets";
import { apiVYNScan, authApi, configApiVYNScan, setStoreApiVYN } from "~/services/gatewayApi";
import { createTestStore } from "~/store/testStore";
import { listen, type Service } from "../../../sandbox/server";
import { devicesOf, gateway } from "../../../sandbox/services/gateway";
import { refreshFcmToken } from "../config/actions";
import { addOtherWallet, chooseMainWallet, updateListWallet } from "../wallet/actions";
import type { WalletInfo } from "../wallet/state";
import { bindNotification, fetchTokenVYNScan } from "./actions";
import { authWorkflow } from "./workflow";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

let server: Awaited<ReturnType<typeof listen>>;
/** What the backend was asked, and under which login. */
let asked: { path: string; login: string | null }[] = [];
const backend: Service = (request, path) => gateway(request, path);
/**
 * Looked up anew for each request, so a test can swap it while the server runs.
 */
let answer = backend;

beforeAll(async () => {
  server = await listen(0, async (request) => {
    const path = new URL(request.url).pathname.slice(1);
    // Noted before the answer is made, so that refused and sleeping requests count too.
    asked.push({ path, login: request.headers.get("authorization") });
    return await answer(request, path);
  });
  configApiVYNScan("", `http://127.0.0.1:${server.port}`);
});
afterAll(() => server.close());
beforeEach(() => {
  asked = [];
  answer = backend;
});

/** The backend answers nothing until it is woken up. */
function sendToSleep() {
  let wakeUp = () => {};
  const asleep = new Promise<void>((done) => (wakeUp = done));
  // The promise stays resolved once woken, so later requests pass straight through.
  answer = async (...request) => {
    await asleep;
    return backend(...request);
  };
  return () => wakeUp();
}

const keep = (wallet: WalletInfo, privatekey: string) =>
  keychainStorage.storageSensitiveWallet(wallet.address, JSON.stringify({ mnemonic: "", privatekey }));

/** The store with some wallets whose keys are on this device. The first is the main one. */
async function deviceWith(count: number) {
  const keys = Array.from({ length: count }, generatePrivateKey);
  const wallets = keys.map((key) => ({ address: privateKeyToAddress(key), name: "" }) as WalletInfo);
  await Promise.all(wallets.map((wallet, at) => keep(wallet, keys[at] as string)));
  const state = { wallet: { info: wallets[0], listWallet: wallets }, config: { fcmToken: "phone" } };
  const { store, actions } = await createTestStore({ state, workflows: [authWorkflow] });
  setStoreApiVYN(store);
  const tokenOf = (wallet?: WalletInfo) => store.getState().auth.tokenVYNScan[wallet?.address ?? ""];
  return { store, actions, keys, wallets, tokenOf };
}

test("the backend believes a wallet's own signature, once", async () => {
  const { wallets, keys, actions } = await deviceWith(2);
  const [mine, other] = wallets.map(({ address }) => address) as [string, string];
  const [key, otherKey] = keys as [string, string];
  const ask = async (wallet: string) => String((await authApi.challenge_oauth2({ wallet })).data?.nonce);
  // The signing key is given apart from the wallet, so that the two can disagree.
  const prove = async (wallet: string, nonce: string, by: string) =>
    (await authApi.verify_oauth2({ wallet, nonce, signature: signPersonalMessage(nonce, by) })).ok;

  const nonce = await ask(mine);
  expect(await prove(mine, nonce, key)).toBe(true);
  // The login above has used up the nonce. Each of the next three has one thing wrong: another
  // wallet's key, a nonce that was given to another wallet, and a nonce that the backend never
  // gave out.
  expect(await prove(mine, nonce, key)).toBe(false);
  expect(await prove(mine, await ask(mine), otherKey)).toBe(false);
  expect(await prove(other, await ask(mine), otherKey)).toBe(false);
  expect(await prove(mine, "made-up", key)).toBe(false);
  // A refused login does not ask for the next one, or they would never end.
  expect(actions).toEqual([]);
});

test("a request carries the login of the wallet that it is for", async () => {
  const { store, wallets, tokenOf } = await deviceWith(2);
  const [main, other] = wallets as [WalletInfo, WalletInfo];
  store.dispatch(fetchTokenVYNScan());
  await vi.waitFor(() => expect(tokenOf(main)).toBeTruthy());
  // The main wallet's login is already stored here. If the request went out under it, the phone
  // would be registered for the main wallet instead.
  store.dispatch(bindNotification("phone", other));
  await vi.waitFor(() => expect(devicesOf(other.address)).toEqual(["phone"]));
  expect(devicesOf(main.address)).toEqual([]);

  const loginOfNext = async () => {
    // What this path answers does not matter, as the login is noted on arrival.
    await apiVYNScan.get("/anything");
    return asked.at(-1)?.login;
  };
  expect(await loginOfNext()).toBe(`Bearer ${tokenOf(main)}`);
  // Nobody has asked for this login by itself: the binding above brought it.
  await vi.waitFor(() => expect(tokenOf(other)).toBeTruthy());
  store.dispatch(chooseMainWallet(other));
  expect(await loginOfNext()).toBe(`Bearer ${tokenOf(other)}`);
});

test("a login that has run out is dropped and renewed, once", async () => {
  const { store, actions, wallets, tokenOf } = await deviceWith(1);
  store.dispatch(fetchTokenVYNScan());
  await vi.waitFor(() => expect(tokenOf(wallets[0])).toBeTruthy());
  const old = tokenOf(wallets[0]);

  // Only this one path is refused. The login's own requests still reach the gateway, or the
  // renewal could not succeed.
  answer = (request, path) => (path === "old" ? new Response("", { status: 403 }) : gateway(request, path));
  // Emptied in place, because the store goes on filling this same array.
  actions.length = 0;
  await apiVYNScan.get("/old");
  // Checked without polling: the old login must be gone by the time the refused request returns.
  expect(tokenOf(wallets[0])).toBe("");
  await vi.waitFor(() => expect(tokenOf(wallets[0])).toBeTruthy());
  expect(tokenOf(wallets[0])).not.toBe(old);
  expect(actions.filter(({ type }) => type === fetchTokenVYNScan().type)).toHaveLength(1);
});

// A signature proves the wallet's consent to whoever reads it, so a text of the backend's choosing
// must not be signed. The second case is worded like another site's sign-in message.
test.each([
  ["nothing", {}],
  ["what would log in elsewhere", { nonce: "exchange.example wants you to sign in\n\nNonce: 1" }],
  ["a sentence", { nonce: "I hereby agree" }],
])("signs nothing when the backend sends %s", async (_, challenge) => {
  const { store } = await deviceWith(1);
  answer = () => Response.json(challenge);
  store.dispatch(fetchTokenVYNScan());
  await vi.waitFor(() => expect(asked).toHaveLength(1));
  // Something that must not happen cannot be polled for, so a signature gets 50 ms to be sent. The
  // challenge has to remain the only request.
  await sleeper(50);
  expect(asked.map(({ path }) => path)).toEqual(["auth-service/api/v1/oauth2/authorize/challenge"]);
});

test("every wallet moves to the device's new push token", async () => {
  const { store, wallets } = await deviceWith(3);
  for (const wallet of wallets) store.dispatch(bindNotification("phone", wallet));
  const tokens = () => wallets.map(({ address }) => devicesOf(address));
  await vi.waitFor(() => expect(tokens()).toEqual([["phone"], ["phone"], ["phone"]]));
  asked = [];
  // The new token comes first, the one it replaces second. When both are the same, as further
  // down, no request may be made.
  store.dispatch(refreshFcmToken("new phone", "phone"));
  await vi.waitFor(() => expect(tokens()).toEqual([["new phone"], ["new phone"], ["new phone"]]));
  // One login each serves both the new token and the old one.
  expect(asked.filter(({ path }) => path.endsWith("/token"))).toHaveLength(3);

  asked = [];
  store.dispatch(refreshFcmToken("new phone", "new phone"));
  await sleeper(50);
  expect(asked).toEqual([]);
});

test("a deleted wallet's pushes end, but not those of one that comes back meanwhile", async () => {
  const { store, wallets } = await deviceWith(2);
  const [first, second] = wallets as [WalletInfo, WalletInfo];
  for (const wallet of wallets) store.dispatch(bindNotification("phone", wallet));
  await vi.waitFor(() => expect(wallets.flatMap(({ address }) => devicesOf(address))).toHaveLength(2));

  // Prepared while the keys are still in the keychain. The functions that come back are called
  // after the wallets and their keys are gone, and must still be able to reach the backend.
  const endPushes = await Promise.all(wallets.map(prepareToEndPushes));
  store.dispatch(updateListWallet([]));
  for (const { address } of wallets) await keychainStorage.removeWalletKeychain(address);
  await endPushes[0]?.();
  expect(devicesOf(first.address)).toEqual([]);

  // The ending for the second wallet is held up at the sleeping backend while the wallet is added
  // again. When it goes on, it has to leave the phone registered.
  const wakeUp = sendToSleep();
  const forgotten = endPushes[1]?.();
  store.dispatch(addOtherWallet(second));
  wakeUp();
  await forgotten;
  expect(devicesOf(second.address)).toEqual(["phone"]);
});

test("no pushes begin for a wallet that was deleted during its login", async () => {
  const { store, wallets } = await deviceWith(2);
  const [deleted, other] = wallets as [WalletInfo, WalletInfo];
  // Asleep before the bindings start, so that neither login can finish before the wallet is
  // deleted.
  const wakeUp = sendToSleep();
  for (const wallet of wallets) store.dispatch(bindNotification("phone", wallet));
  store.dispatch(updateListWallet([other]));
  wakeUp();
  // A token is still asked for twice, for the deleted wallet too. What must not follow is the
  // registration of its device.
  await vi.waitFor(() => expect(asked.filter(({ path }) => path.endsWith("/token"))).toHaveLength(2));
  await vi.waitFor(() => expect(devicesOf(other.address)).toEqual(["phone"]));
  await sleeper(50);
  expect(devicesOf(deleted.address)).toEqual([]);
});
