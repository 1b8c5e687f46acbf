/** Runs the action. Returns `otherwise`, undefined by default, when it throws or rejects. */
export async function attempt<T, F = undefined>(action: () => T | Promise<T>, otherwise?: F): Promise<T | F> {
  try {
    return await action();
  } catch {
    return otherwise as F;
  }
}
