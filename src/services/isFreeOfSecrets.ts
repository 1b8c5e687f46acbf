import { findSecret } from "~/core/findSecret";
import { globalToastEventHub } from "./hubs";

/** Says why nothing has left. */
export const tellSecretStays = () => globalToastEventHub.emit("message", "error", "secretStays", {}, 6000);

/**
 * Whether a text that the user has typed or pasted may leave the device. A phrase or key that landed in the wrong field
 * stays, and the user reads why.
 */
export async function isFreeOfSecrets(typed: string): Promise<boolean> {
  if (!(await findSecret(typed))) return true;
  tellSecretStays();
  return false;
}
