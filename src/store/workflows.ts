import createSagaMiddleware, { type EffectMiddleware, type Saga } from "redux-saga";
import { all, call, fork } from "redux-saga/effects";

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

/** The engine for the background workflows, and the one workflow that starts them all. */
export function createWorkflowEngine(workflows: Workflow[]) {
  const middleware = createSagaMiddleware({ effectMiddlewares: [containFailures] });
  const start = () =>
    middleware.run(function* () {
      yield all(workflows.map((workflow) => fork(workflow)));
    });
  return { middleware, start };
}
