/** The device's packages throw; the platform answers. Gives `otherwise` for whatever goes wrong. */
export async function attempt<T, F = undefined>(action: () => T | Promise<T>, otherwise?: F): Promise<T | F> {
  try {
    return await action();
  } catch {
    return otherwise as F;
  }
}
