import { afterEach, expect, test, vi } from "vitest";
import { createTestStore } from "../testStore";
import { fetchListDapp } from "./actions";
import type { Dapp } from "./state";
import { browserWorkflow } from "./workflow";

afterEach(() => vi.unstubAllGlobals());

test("the suggested dapps are asked for on request; an empty list changes nothing", async () => {
  const old = [{ name: "old" } as Dapp];
  const backend = vi.fn<typeof fetch>(async () => Response.json({ page_data: [] }));
  vi.stubGlobal("fetch", backend);
  const { store, actions } = await createTestStore({
    workflows: [browserWorkflow],
    state: { browser: { dapps: old } },
  });

  store.dispatch(fetchListDapp());
  await vi.waitFor(() => expect(backend).toHaveResolved());
  backend.mockImplementation(async () => Response.json({ page_data: [{ name: "new" }] }));
  store.dispatch(fetchListDapp());
  await vi.waitFor(() => expect(store.getState().browser.dapps).toEqual([{ name: "new" }]));
  expect(actions).toHaveLength(3);
  expect(String(backend.mock.calls[0]?.[0])).toMatch(/\/wallet-api\/api\/v1\/app$/);
});
