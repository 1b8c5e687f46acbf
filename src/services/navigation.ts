// Types only: code outside the screens must not load the navigator with this module.
import type { NavigationContainerRef, ParamListBase } from "@react-navigation/native";
import { afterInteractions } from "~/platform/interactions";
import { Screen_Name } from "./screenNames";

type Container = Pick<
  NavigationContainerRef<ParamListBase>,
  "isReady" | "getRootState" | "getCurrentRoute" | "canGoBack" | "goBack" | "navigate" | "resetRoot" | "dispatch"
>;
type Params = Record<string, unknown>;
type Move = (container: Container) => void;
type State = { index?: number; routes: { name: string; state?: State }[] };

const tabs = ["Wallet", "Browser", "Reward", "Setting"];

/** Screens that are about one coin, payment, NFT or web page, or choose it. A purchase is none: it must not be cut off. */
const aboutOne = /^(TokenDetail|Transaction|Select\w+Token|Send|Receive|InfoCryptoCurrency|EvmSwap|NFT|Webview)/;

/** A dapp's question or page, a purchase, a phrase, a new wallet: what is lost, or answered, once its screen closes. */
const mustStay = /^(WCRequest|Browser1|Vender|Backup|CheckWord|Import|Congrat)/;

let attached: Container | undefined;
/** Moves that arrived while the unlock screen was shown, those that open a route with its name. */
let waiting: { step: Move; to?: string }[] = [];

const ready = () => (attached?.isReady() ? attached : undefined);
const currentRoute = () => ready()?.getCurrentRoute();
const isLocked = () => currentRoute()?.name === Screen_Name.Welcomeback;

function move(step: Move, to?: string) {
  const container = ready();
  if (!container) return;
  if (isLocked()) waiting.push({ step, to });
  else step(container);
}

/** Removes a screen and those right under it, `count` in all. Nothing happens when it has gone already. */
const closeFrom =
  (source: string, count = 1): Move =>
  (container) => {
    const { key: target, routes = [] } = container.getRootState() ?? {};
    if (routes.some(({ key }) => key === source))
      container.dispatch({ type: "POP", payload: { count }, source, target });
  };

const resetTo =
  (name: string, params: Params = {}): Move =>
  (container) =>
    container.resetRoot({ index: 0, routes: [{ name, params }] });

const stepBack: Move = (container) => {
  if (container.canGoBack()) container.goBack();
};

/** The one way to move between routes, for screens and for code that is none. */
export const NavigationService = {
  setContainer(container: Container) {
    attached = container;
  },

  /** Opens a route, or returns to it if it is open further down. A key of one's own asks for a second copy. */
  navigate(name: string, params: Params = {}, key?: string) {
    afterInteractions(() => {
      // Asked here and not only below: a lock that is already shown must not come again after the unlock.
      if (currentRoute()?.name === name) return;
      move((container) => {
        if (container.getCurrentRoute()?.name === name) return;
        if (key && key !== name) container.dispatch({ type: "PUSH", payload: { name, params } });
        else if (tabs.includes(name)) container.navigate("DashBoard", { screen: name, params }, { pop: true });
        else container.navigate(name, params, { pop: true });
      }, name);
    });
  },

  /** Opens what a message names. No screen about something else stays open: its own buttons would return to that one. */
  openFromMessage(name: string, params: Params) {
    const open = ready()?.getRootState()?.routes ?? [];
    const under = open.findIndex((route) => route.name === (tabs.includes(name) ? "DashBoard" : name));
    // A web page has none, so a half-filled form may wait under it.
    const inTheWay = name === "Webview" ? /^Webview$/ : aboutOne;
    if (aboutOne.test(name))
      afterInteractions(() =>
        move((container) => {
          for (const route of container.getRootState()?.routes ?? [])
            if (inTheWay.test(route.name)) closeFrom(route.key)(container);
        }),
      );
    // What is open already, such as the tabs, is returned to by closing all that lies over it.
    else if (under >= 0 && open.slice(under + 1).some((route) => mustStay.test(route.name))) return;
    NavigationService.navigate(name, params);
  },

  /**
   * For a screen that is done: opens a route and removes the screens that led there, so that Back returns from it to the tabs.
   * `from` is the screen's key. Once something else lies over it, such as a dapp's question, it is only removed.
   */
  finishOn(from: string, name: string, params: Params = {}) {
    afterInteractions(() =>
      move((container) => {
        if (container.getCurrentRoute()?.key !== from) return closeFrom(from)(container);
        const isOpen = container.getRootState()?.routes.some((route) => route.name === name);
        if (!isOpen) container.navigate("DashBoard", undefined, { pop: true });
        container.navigate(name, params, { pop: true });
      }, name),
    );
  },

  /**
   * Removes a screen by its key, and `count - 1` under it. What lies over it stays, the lock above all. Whatever waits before it
   * leaves needs this: `goBack` and `pop` take what is in front by then.
   */
  close(key: string, count?: number) {
    afterInteractions(() => {
      const container = ready();
      if (container) closeFrom(key, count)(container);
    });
  },

  /** Takes back what would open that route after the unlock: its reason has gone. */
  dropWaiting(name: string) {
    afterInteractions(() => {
      waiting = waiting.filter(({ to }) => to !== name);
    });
  },

  /** Replaces everything by one route. */
  reset(name: string, params?: Params) {
    afterInteractions(() => {
      if (name === Screen_Name.Welcomeback && isLocked()) return;
      move(resetTo(name, params));
    });
  },

  goBack() {
    afterInteractions(() => move(stepBack));
  },

  back() {
    NavigationService.goBack();
  },

  pop(count: number) {
    afterInteractions(() => move((container) => container.dispatch({ type: "POP", payload: { count } })));
  },

  /**
   * The unlock screen's own way out: to the given route, or back to the screen underneath.
   * The moves that waited for the unlock follow in their order.
   */
  leaveLock(name?: string, params?: Params) {
    afterInteractions(() => {
      const container = ready();
      if (!container) return;
      (name ? resetTo(name, params) : stepBack)(container);
      for (const { step, to } of waiting.splice(0)) move(step, to);
    });
  },

  /** The way out after every wallet was wiped: what waited for the unlock belonged to them. */
  leaveLockAfterWipe(name: string) {
    afterInteractions(() => {
      waiting = [];
      const container = ready();
      if (container) resetTo(name)(container);
    });
  },

  getCurrentRoute: (): string | null => currentRoute()?.name ?? null,

  /** A parameter of the route in focus, which is another one once a screen opens on top: read it when mounting. */
  getParam,
};

function getParam<T>(name: string): T | null;
function getParam<T>(name: string, fallback: T): T;
function getParam<T>(name: string, fallback: T | null = null): T | null {
  const params = currentRoute()?.params as Record<string, T | null | undefined> | undefined;
  return params?.[name] ?? fallback;
}

/** The name of the deepest active route: a tab's, while the tabs are shown. */
export function getActiveRouteName(state: State | undefined): string | undefined {
  const route = state?.routes[state.index ?? 0];
  return route?.state?.routes ? getActiveRouteName(route.state) : route?.name;
}
