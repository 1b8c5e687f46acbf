import type { Action } from "redux";
import createSagaMiddleware, {
  buffers,
  type Channel,
  type EffectMiddleware,
  runSaga,
  type Saga,
  stdChannel,
} from "redux-saga";
import { actionChannel, all, call, fork, take } from "redux-saga/effects";
import { readState, staticDispatch } from "./access";

export type Workflow = () => Generator;

type Run = { context: unknown; fn: Saga; args: unknown[] };

function* runAlone({ context, fn, args }: Run): Generator {
  try {
    return yield call([context, fn], ...args);
  } catch (error) {
    if (__DEV__) console.error("A workflow run failed", error);
  }
}

/**
 * Left to itself, the engine lets one failing run take down the watcher that started it, and every other workflow with
 * it. Here a failure ends its own run only.
 */
const containFailures: EffectMiddleware = (next) => (effect) =>
  next(
    effect?.type === "FORK"
      ? { ...effect, payload: { ...effect.payload, fn: runAlone, args: [effect.payload] } }
      : effect,
  );

/** Workflows whose code is loaded after the first screen. They get all actions that were dispatched meanwhile, in order. */
export const lateWorkflows = (load: () => Promise<{ workflows: Workflow[] }>): Workflow =>
  function* () {
    const actions: Channel<Action> = yield actionChannel("*", buffers.expanding());
    const { workflows }: { workflows: Workflow[] } = yield call(load);
    const heard = stdChannel<Action>();
    const surroundings = { channel: heard, dispatch: staticDispatch, getState: readState };
    runSaga({ ...surroundings, effectMiddlewares: [containFailures] }, startAll, workflows);
    while (true) heard.put(yield take(actions));
  };

function* startAll(workflows: Workflow[]) {
  yield all(workflows.map((workflow) => fork(workflow)));
}

/** The engine for the background workflows, and the one workflow that starts them all. */
export function createWorkflowEngine(workflows: Workflow[]) {
  const middleware = createSagaMiddleware({ effectMiddlewares: [containFailures] });
  return { middleware, start: () => middleware.run(startAll, workflows) };
}
