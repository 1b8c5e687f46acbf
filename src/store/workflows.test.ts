/*
 * Runs a workflow that loads late against a real test store, with the loading promise held open by
 * the test. Two actions go out before the workflow arrives and one after, so both the buffered and
 * the live path are covered.
 */
import type { Action } from "redux";
import { put, takeEvery } from "redux-saga/effects";
import { expect, test } from "vitest";
import { sleeper } from "~/core/async";
import { createTestStore } from "./testStore";
import { lateWorkflows, type Workflow } from "./workflows";

test("workflows that arrive late hear of everything once and in order, and answer like the others", async () => {
  const heard: string[] = [];
  const listen: Workflow = function* () {
    yield takeEvery("ASK", function* ({ text }: Action & { text: string }) {
      heard.push(text);
      yield put({ type: "ANSWER", text });
    });
  };
  // Calling the loader swaps this no-op for the promise's resolver, so the workflow must have
  // started before `arrive` is called.
  let arrive = (_code: { workflows: Workflow[] }) => {};
  const late = lateWorkflows(() => new Promise((done) => (arrive = done)));
  const { store, actions } = await createTestStore({ workflows: [late] });
  const ask = (text: string) => store.dispatch({ type: "ASK", text } as Action);

  ask("first");
  ask("second");
  arrive({ workflows: [listen] });
  // Lets both buffered actions be answered before "third" goes out; otherwise the expected order
  // of asks and answers would differ.
  await sleeper(0);
  ask("third");

  expect(heard).toEqual(["first", "second", "third"]);
  expect(actions.map(({ type }) => type)).toEqual(["ASK", "ASK", "ANSWER", "ANSWER", "ASK", "ANSWER"]);
});
