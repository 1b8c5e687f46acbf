import { beforeEach, expect, test, vi } from "vitest";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { OS } from "~/platform/device/os";
import { storage } from "~/platform/storage";
import { testDevice } from "~/platform/testDevice";
import { setIsAppUnlocked } from "~/store/auth/actions";
import type { NFTRecord } from "~/store/nft/state";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { NavigationService } from "../navigation";
import { LocalNotifications } from "./localNotifications";
import { openFromNotification } from "./openFromNotification";
import { receiveInBackground, showPush } from "./push";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const savings = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const wallets = [{ address: savings, name: "Savings" }] as WalletInfo[];
const shown = () => testDevice().inbox?.map(({ title, body, media }) => ({ title, body, media }));

beforeEach(() => {
  testDevice().inbox = [];
});

test("a push speaks of wallets by name and shows pictures from the web only", async () => {
  const data = { title: "From the data", body: "Body", media_uri: "https://news.example/a.png" };
  await showPush({ title: `<${savings.toLowerCase()}> was paid`, data }, wallets);
  await showPush({ data: { title: "Alone", media_uri: "file:///data/wallet.db" } }, wallets);
  await showPush({ data: {} }, wallets);
  expect(shown()).toEqual([
    { title: "Savings was paid", body: "Body", media: data.media_uri },
    { title: "Alone", body: "", media: undefined },
    { title: "", body: "", media: undefined },
  ]);
});

test("a push that finds the app closed is counted, and shown where the wallets are known", async () => {
  const push = { title: `For <${savings}>`, data: {} };
  await receiveInBackground(push);
  expect(await storage.get("badge")).toBeNull(); // Android does it all by itself

  OS.IS_Android = false;
  await Promise.all([receiveInBackground(push), receiveInBackground(push)]);
  expect(await storage.get("badge")).toBe("2");
  await storage.set("listWallet", '[{"addr');
  await receiveInBackground(push);
  expect(shown()).toEqual([]);
  await storage.set("listWallet", JSON.stringify(wallets));
  await receiveInBackground(push);
  expect(shown()).toMatchObject([{ title: "For Savings" }]);
  expect(await storage.get("badge")).toBe("4");
  OS.IS_Android = true;
});

test.each([
  ["Notification", '{"tabIndex":1}', { tabIndex: 1 }],
  ["Referral", undefined, {}],
  ["Webview", '{"uri":"https://news.example"}', { uri: "https://news.example" }],
  ["Webview", '{"uri":"javascript:alert(1)"}', undefined],
  ["Webview", '{"uri":["https://news.example"]}', undefined],
  ["Notification", '{"tabIndex":', undefined],
  ["Browser", undefined, undefined],
  ["constructor", undefined, undefined],
  ["Send", '{"data":{}}', undefined],
  ["SendSolanaChain", undefined, undefined],
  ["NFTSendConfirm", undefined, undefined],
  ["ChangePincode", undefined, undefined],
  ["Welcomeback", undefined, undefined],
  ["Security", undefined, undefined],
  ["BackupCloud", undefined, undefined],
  ["CheckWordPharse", undefined, undefined],
  ["WCRequestScreenV2", undefined, undefined],
])("a tapped message asks for %s with %s", async (routeName, params, opened) => {
  await createTestStore({});
  const navigate = vi.spyOn(NavigationService, "navigate").mockReset();
  await openFromNotification({ routeName, params });
  expect(navigate.mock.calls).toEqual(opened ? [[routeName, opened]] : []);
});

test("what a message says of a coin or a payment counts less than the wallet's own records", async () => {
  const hash = `0x${"ab".repeat(32)}`;
  const payment = { id: hash, hashes: [hash], value: "5", status: "pending", from: savings, to: savings };
  const eth = CHAINS_SUPPORT_MAINET.filter(({ chainId }) => chainId === 1);
  const lists = <Entry>(entry: Entry) => ({ [savings]: { [constructKey(1)]: entry } });
  await createTestStore({
    state: {
      wallet: { info: wallets[0], listWallet: wallets },
      chain: { chains: eth },
      reactiveTransaction: {
        transactions: lists({ [hash]: payment as TrackedTransaction }),
        pendingTransactionIds: lists([hash]),
      },
      // Another wallet's.
      nft: { nfts: { castle: {} as NFTRecord } },
    },
  });
  const navigate = vi.spyOn(NavigationService, "navigate").mockReset();
  const lies = { symbol: "USDT", value: "5000", status: "success" };
  const open = (routeName: string, params: object) =>
    openFromNotification({ routeName, params: JSON.stringify(params) });

  await open("TokenDetail", { data: { chainId: 1, ...lies } });
  await open("TransactionDetail", { data: { id: hash, ...lies }, currency: { chainId: 1, ...lies } });
  const own = expect.objectContaining({ chainId: 1, symbol: "ETH" });
  expect(navigate.mock.calls).toEqual([
    ["TokenDetail", { data: own }],
    ["TransactionDetail", { data: expect.objectContaining(payment), currency: own }],
  ]);

  navigate.mockClear();
  await open("TransactionDetail", { data: { id: "0xmade up", ...lies }, currency: { chainId: 1 } });
  await open("Receive", { data: { chainId: 999, symbol: "ETH" } });
  await open("InfoCryptoCurrency", { data: null });
  await open("NFTDetail", { data: "castle" });
  expect(navigate.mock.calls).toEqual([
    ["Wallet", {}],
    ["Wallet", {}],
    ["Wallet", {}],
    ["Wallet", {}],
  ]);
});

test("a tapped message waits for the unlock, but not for ever", async () => {
  vi.useFakeTimers();
  const { store } = await createTestStore({});
  const navigate = vi.spyOn(NavigationService, "navigate").mockReset();
  store.dispatch(setIsAppUnlocked(false));
  openFromNotification({ routeName: "Notification" });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(navigate).not.toHaveBeenCalled();
  store.dispatch(setIsAppUnlocked(true));
  await vi.advanceTimersByTimeAsync(1000);
  expect(navigate).toHaveBeenCalledOnce();

  store.dispatch(setIsAppUnlocked(false));
  openFromNotification({ routeName: "Notification" });
  await vi.advanceTimersByTimeAsync(202_000);
  store.dispatch(setIsAppUnlocked(true));
  await vi.advanceTimersByTimeAsync(5000);
  expect(navigate).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

test("a coin is told by its name on the test network", async () => {
  await createTestStore({ state: { chain: { chains: CHAINS_SUPPORT_TESTNET } } });
  await LocalNotifications.transactionNotification(true, 0, "1");
  expect(shown()).toMatchObject([{ body: "Congrats! The transfer of 1 VL0 has completed" }]);
  await createTestStore({});
});

test.each([
  [
    () => LocalNotifications.transactionNotification(true, 56, "1234.56789012", "0xToken", "usdt"),
    "Successful transaction",
    "Congrats! The transfer of 1,234.56789 USDT has completed",
  ],
  [
    () => LocalNotifications.transactionNotification(true, 1, "0.0000005"),
    "Successful transaction",
    "Congrats! The transfer of 0.0000005 ETH has completed",
  ],
  [
    () => LocalNotifications.transactionNotification(false, 0, "1", undefined, "usdt"),
    "Failed transaction",
    "The transfer of 1 VYN has failed. Please try again",
  ],
  [
    () => LocalNotifications.revokeNotification(true, savings, savings),
    "Revoked successfully",
    "Successfully revoked 0x71C7...d8976F allowance to 0x71C7...d8976F",
  ],
  [() => LocalNotifications.updatePincodeSuccess(), "Passcode updated", "Your passcode has been updated successfully"],
])("tells the outcome in words: %#", async (tell, title, body) => {
  await tell();
  expect(shown()).toMatchObject([{ title, body }]);
});
