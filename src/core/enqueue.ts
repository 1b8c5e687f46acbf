const turns = new Map<string, Promise<unknown>>();

/** Actions with the same name run one after the other, whether the earlier ones succeed or not. */
export function enqueue<T>(name: string, action: () => Promise<T>): Promise<T> {
  const turn = (turns.get(name) ?? Promise.resolve()).then(action);
  turns.set(
    name,
    turn.catch(() => {}),
  );
  return turn;
}
