import { call, delay, type Effect, select, take } from "redux-saga/effects";
import { attempt } from "~/platform/attempt";
import { SET_IS_APP_UNLOCKED } from "~/store/auth/actions";
import type { RootState } from "~/store/types";

const isOpen = ({ wallet, auth }: RootState) => wallet.info !== undefined && auth.isAppUnlocked;

/** Reconnects the WalletConnect sessions after the unlock. Without sessions nothing is loaded. */
export function* walletConnectWorkflow(): Generator<Effect, void, boolean> {
  while (!(yield select(isOpen))) yield take(SET_IS_APP_UNLOCKED);
  // What they ask opens a screen. Over one that is still sliding in, that would leave it halfway for good.
  yield delay(1000);
  yield call(attempt, async () => (await import("./connections")).resumeConnections());
}
