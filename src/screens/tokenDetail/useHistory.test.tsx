/*
 * Mounts the history hook in a bare component against a test store and reads from the recorded
 * actions which addresses were asked for. Only the wallet changes in between, so the second
 * request must come from the address.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { FETCH_REACTIVE_TRANSACTIONS } from "~/store/reactiveTransaction/actions";
import { createTestStore } from "~/store/testStore";
import { chooseMainWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { useHistory } from "./useHistory";

test("the history of the wallet that is chosen meanwhile is asked for, though it holds just as much", async () => {
  const wallet = (address: string) => ({ address }) as WalletInfo;
  const { store, actions } = await createTestStore({ state: { wallet: { info: wallet("0xA") } } });
  // `void` makes the component return undefined, so it renders nothing and only runs the hook.
  const Screen = () => void useHistory({ chainId: 56, symbol: "BNB" } as Parameters<typeof useHistory>[0]);
  const close = mount(
    <Provider store={store}>
      <Screen />
    </Provider>,
  );
  // Actions of other types map to an empty array, which `flatMap` drops, leaving the addresses in
  // the order of the requests.
  const asked = () =>
    actions.flatMap((action) =>
      action.type === FETCH_REACTIVE_TRANSACTIONS
        ? (action as unknown as { payload: { data: { address: string } } }).payload.data.address
        : [],
    );
  await vi.waitFor(() => expect(asked()).toEqual(["0xA"]));
  store.dispatch(chooseMainWallet(wallet("0xB")));
  await vi.waitFor(() => expect(asked()).toEqual(["0xA", "0xB"]));
  close();
});
