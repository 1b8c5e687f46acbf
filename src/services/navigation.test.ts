import { type NavigationState, type ParamListBase, StackRouter } from "@react-navigation/native";
import { beforeEach, expect, test, vi } from "vitest";
import { getActiveRouteName, NavigationService } from "./navigation";
import { Screen_Name } from "./screenNames";

// The navigator's own rules decide what a move does; only the drawing is missing.
const options = { routeNames: [...Object.keys(Screen_Name), "Browser1"], routeParamList: {}, routeGetIdList: {} };
const router = StackRouter({});
let state = router.getInitialState(options);

type Action = Parameters<typeof router.getStateForAction>[1];
const dispatch = (action: Action) => {
  const next = router.getStateForAction(state, action, options);
  if (next) state = router.getRehydratedState(next, options);
};
const container = {
  isReady: () => true,
  getRootState: () => state,
  getCurrentRoute: () => state.routes[state.index],
  canGoBack: () => state.index > 0,
  goBack: () => dispatch({ type: "GO_BACK" }),
  navigate: (name: string, params: object, { pop }: { pop: boolean }) =>
    dispatch({ type: "NAVIGATE", payload: { name, params, pop } }),
  resetRoot: (payload: NavigationState<ParamListBase>) => dispatch({ type: "RESET", payload }),
  dispatch,
} as unknown as Parameters<typeof NavigationService.setContainer>[0];

const stack = () => state.routes.map(({ name }) => name).join(" ");
const front = () => state.routes[state.index]?.key ?? "";
const settle = () => vi.runAllTimers();
const open = (...names: string[]) => {
  for (const name of names) NavigationService.navigate(name);
  settle();
};

beforeEach(() => {
  vi.useFakeTimers();
  NavigationService.setContainer(container);
  NavigationService.leaveLockAfterWipe("DashBoard");
  settle();
});

test("whoever is done with the way to a route returns from it to the tabs, or to where it was open before", () => {
  open("SelectSendToken", "Send");
  NavigationService.finishOn(front(), "TokenDetail", { data: 1 });
  settle();
  expect(stack()).toBe("DashBoard TokenDetail");
  expect(NavigationService.getParam("data")).toBe(1);

  open("Send");
  NavigationService.finishOn(front(), "TokenDetail");
  settle();
  expect(stack()).toBe("DashBoard TokenDetail");
});

test("a screen that is done removes itself, and nothing that has opened over it meanwhile", () => {
  open("Send");
  const payment = front();
  open("WCRequestScreen");
  NavigationService.finishOn(payment, "TokenDetail");
  settle();
  expect(stack()).toBe("DashBoard WCRequestScreen");

  const question = front();
  open("Welcomeback");
  for (let times = 0; times < 2; times++) NavigationService.close(question);
  settle();
  expect(stack()).toBe("DashBoard Welcomeback");
  NavigationService.leaveLock();

  open("NFTDetail", "NFTSend", "NFTSendConfirm");
  const confirmation = front();
  open("Contact");
  NavigationService.close(confirmation, 3);
  settle();
  expect(stack()).toBe("DashBoard Contact");
});

test("an open route is returned to with new parameters, a focused one is left alone", () => {
  open("Send", "Contact", "QRScan");
  NavigationService.navigate("Send", { data: 1 });
  expect(stack()).toBe("DashBoard Send Contact QRScan");
  settle();
  expect(stack()).toBe("DashBoard Send");

  NavigationService.navigate("Send", { data: 2 });
  settle();
  expect(NavigationService.getParam("data")).toBe(1);

  open("Contact");
  NavigationService.navigate("Send", {}, "second");
  settle();
  expect(stack()).toBe("DashBoard Send Contact Send");
  NavigationService.pop(2);
  NavigationService.goBack();
  NavigationService.goBack();
  settle();
  expect(stack()).toBe("DashBoard");
});

test("what a message names opens in place of all that is about another coin, and so does what is opened from there", () => {
  open("Browser1", "TokenDetail", "EvmSwapAndCrosschain", "Vender", "SelectSendToken", "Send");
  for (let taps = 0; taps < 2; taps++) NavigationService.openFromMessage("Webview", { uri: taps });
  settle();
  expect(stack()).toBe("DashBoard Browser1 TokenDetail EvmSwapAndCrosschain Vender SelectSendToken Send Webview");
  expect(NavigationService.getParam("uri")).toBe(1);

  const usdt = { data: { id: "1_0xA" } };
  NavigationService.openFromMessage("TokenDetail", usdt);
  NavigationService.navigate("Send", usdt);
  settle();
  expect(stack()).toBe("DashBoard Browser1 Vender TokenDetail Send");
  expect(NavigationService.getParam("data")).toBe(usdt.data);
});

test.each([
  ["Wallet", "BackupWallet", "DashBoard ChooseWallet BackupWallet"],
  ["ChooseWallet", "WCRequestScreenV2", "DashBoard ChooseWallet WCRequestScreenV2"],
  ["ChooseWallet", "Contact", "DashBoard ChooseWallet"],
  ["Wallet", "Contact", "DashBoard"],
])("a message that leads back to %s from %s leaves %s", (name, front, left) => {
  open("ChooseWallet", front);
  NavigationService.openFromMessage(name, {});
  settle();
  expect(stack()).toBe(left);
});

test("a parameter falls back only when it is missing or null", () => {
  NavigationService.reset("Receive", { off: false, none: null });
  settle();
  const read = ["off", "none", "other"].map((name) => NavigationService.getParam<unknown>(name, "fallback"));
  expect(read).toEqual([false, "fallback", "fallback"]);
  expect(NavigationService.getParam("other")).toBeNull();
});

test("while the app is locked every move waits, and follows the unlock in order", () => {
  open("Send", "Welcomeback");
  open("Contact", "QRScan", "Welcomeback");
  NavigationService.reset("Welcomeback");
  NavigationService.goBack();
  settle();
  expect(stack()).toBe("DashBoard Send Welcomeback");

  NavigationService.leaveLock();
  NavigationService.navigate("Receive");
  settle();
  expect(stack()).toBe("DashBoard Send Contact Receive");
});

test("what lost its reason during the lock does not follow the unlock", () => {
  open("Welcomeback", "Offline", "Contact");
  NavigationService.dropWaiting("Offline");
  NavigationService.leaveLock();
  settle();
  expect(stack()).toBe("DashBoard Contact");
});

test("what waited for the unlock is dropped with the wallets", () => {
  NavigationService.reset("Welcomeback");
  open("Send");
  NavigationService.leaveLockAfterWipe("Start");
  open("ImportWallet");
  expect(stack()).toBe("Start ImportWallet");
});

test("the active route is the deepest one", () => {
  const tabs = { index: 1, routes: [{ name: "Wallet" }, { name: "Setting" }] };
  expect(getActiveRouteName({ index: 0, routes: [{ name: "DashBoard", state: tabs }] })).toBe("Setting");
  expect(getActiveRouteName(undefined)).toBeUndefined();
});
