/*
 * Checks the config slice from three sides: the saga that decides which features a version shows,
 * the reducer with its wipe, and the selectors with their fallbacks. The saga's surroundings
 * (backend, connection, store version, platform) are replaced before each test by defaults that a
 * case then overrides.
 */
import { runSaga } from "redux-saga";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { OS } from "~/platform/device/os";
import { network } from "~/platform/network";
import { storeVersion } from "~/platform/storeVersion";
import { resetWallet } from "../auth/actions";
import { createTestStore } from "../testStore";
import {
  type ConfigAction,
  decreaseNumberNotification,
  fetchAc,
  fetchAcSuccess,
  increaseNumberNotification,
  refreshFcmToken,
  saveFcmToken,
  setAvatar,
  setCurrencyApp,
  setLanguageAction,
  setNetworkAction,
  setTheme,
  setUseThirdView,
  updateLogoCrypto,
} from "./actions";
import type { FeatureFlags } from "./flags";
import { configReducer } from "./reducer";
import { acSelector, avatarSelector, symbolSelector } from "./selectors";
import { type ConfigState, initialState } from "./state";
import { configWorkflow, fetchFlags } from "./workflow";

const key = OS.AppVersion;
const all = { m: true, s: true, d: true, p: true };
const none = { m: false, s: false, d: false, p: false };
const some = { m: false, s: true, d: false, p: true };

const backend = vi.fn<typeof fetch>();
/**
 * Builds a new Response for each call, since a body can be read only once.
 */
const answers = (body: unknown, status = 200) =>
  backend.mockImplementation(async () => Response.json(body, { status }));

beforeEach(() => {
  vi.stubGlobal("fetch", backend);
  // A case that sets no answer therefore runs against a backend that cannot be reached.
  backend.mockRejectedValue(new Error("unreachable"));
  vi.spyOn(network, "isConnected").mockResolvedValue(true);
  // A published version other than the running one, which leaves the decision to the backend.
  vi.spyOn(storeVersion, "published").mockResolvedValue("0.0.1");
  // A plain assignment that restoreAllMocks does not undo, so it has to be set back here after a
  // test that turns it on.
  OS.IS_Android = false;
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  backend.mockReset();
});

// Each row gives a name, the flags expected and what differs from the defaults. The published
// version is null when no store has the app, and then the backend decides; undefined means that
// the check failed, and then everything shows.
test.each<[string, FeatureFlags, () => void]>([
  ["Android shows everything", all, () => (OS.IS_Android = true)],
  ["offline hides everything", none, () => vi.mocked(network.isConnected).mockResolvedValue(false)],
  ["the backend decides", some, () => answers({ data: some })],
  [
    "the backend decides for an app that no store has yet",
    some,
    () => {
      answers({ data: some });
      vi.mocked(storeVersion.published).mockResolvedValue(null);
    },
  ],
  ["a version that the backend does not know shows everything", all, () => answers({}, 404)],
  ["a failing backend hides everything", none, () => answers({ data: all }, 500)],
  ["an unreachable backend hides everything", none, () => {}],
  [
    "the published version shows everything",
    all,
    () => {
      // The backend says `some` here, so getting `all` shows that its answer does not count for a
      // published version.
      answers({ data: some });
      vi.mocked(storeVersion.published).mockResolvedValue(key);
    },
  ],
  [
    "a failing version check shows everything",
    all,
    () => {
      answers({ data: some });
      vi.mocked(storeVersion.published).mockResolvedValue(undefined);
    },
  ],
])("%s", async (_, flags, prepare) => {
  prepare();
  const { store } = await createTestStore({});
  // The store itself serves as the saga's dispatch and getState, and the promise ends when the
  // flags have been written.
  await runSaga(store, fetchFlags).toPromise();
  expect(store.getState().config.ac[key]).toEqual({ ...flags, key });
});

test("flags are asked for on request", async () => {
  answers({ data: some });
  const { store } = await createTestStore({ workflows: [configWorkflow] });
  store.dispatch(fetchAc());
  await vi.waitFor(() => expect(store.getState().config.ac[key]).toMatchObject(some));
  expect(String(backend.mock.calls[0]?.[0])).toMatch(`/config/${key}`);
});

/**
 * Replays actions from the initial state, without a store.
 */
const after = (...actions: ConfigAction[]) => actions.reduce(configReducer, initialState);

test("a wipe keeps what belongs to the app and does not show the introduction again", () => {
  const kept: Partial<ConfigState> = {
    language: "vi",
    theme: "dark",
    fcmToken: "new",
    avatar: "face",
    logCrypto: { c60: "b" },
    ac: { "1": { ...some, key: "1" } },
  };
  // Changes the fields that a wipe keeps as well as those that it resets; otherwise the comparison
  // after resetWallet could pass without proving anything.
  const used = after(
    setLanguageAction("vi"),
    saveFcmToken("old"),
    refreshFcmToken("new", "old"),
    setAvatar("face"),
    updateLogoCrypto({ c60: "a" }),
    updateLogoCrypto({ c60: "b" }),
    fetchAcSuccess({ ...some, key: "1" }),
    setTheme("dark"),
    setNetworkAction("testnet"),
    setCurrencyApp("eur"),
    setUseThirdView(true),
    increaseNumberNotification(),
  );
  expect(used).toMatchObject({ ...kept, network: "testnet", currency: "eur", useThirdView: true });
  // Network, currency, third view and the unread count fall back to their initial values.
  expect(configReducer(used, resetWallet())).toEqual({ ...initialState, ...kept, firstUseApp: false });
  // Starts at 0, so this shows that the count does not become negative.
  expect(after(decreaseNumberNotification()).unreadCountNotification).toBe(0);
});

test("selectors fill in what is not set", async () => {
  const { store } = await createTestStore({});
  expect(symbolSelector(store.getState())).toBe("$");
  expect(avatarSelector(store.getState())).toBe("");
  // With no record for the running version, everything is hidden.
  expect(acSelector(store.getState())).toEqual({ ...none, key });
  OS.IS_Android = true;
  // Letter case does not matter, and an unknown code gives an empty sign instead of an error.
  for (const [currency, symbol] of [
    ["eur", "€"],
    ["EUR", "€"],
    ["xyz", ""],
  ] as const) {
    store.dispatch(setCurrencyApp(currency));
    expect(symbolSelector(store.getState())).toBe(symbol);
  }
  store.dispatch(fetchAcSuccess({ ...all, key }));
  expect(acSelector(store.getState())).toEqual({ ...all, key });
});
