import type { Answer } from "~/components/sheets/ask";
import { withTimeout } from "~/core/async";
import { Declined } from "~/payments/feeLimit";
import { delayUntilInFront } from "~/services/waitForUnlock";

/** How long a question waits for a user who is away: a swap's key stays in memory meanwhile. */
const MAX_AWAY_MS = 200_000;

/**
 * Asks the user about something that their confirmation did not cover. Throws `Declined` when they decline, and `otherwise` when
 * they cannot be asked.
 */
export async function agree(ask: () => Promise<Answer>, otherwise: Error) {
  const isInFront = delayUntilInFront().then(() => true);
  if (!(await withTimeout(MAX_AWAY_MS, isInFront, false))) throw otherwise;
  const answer = await ask();
  if (answer === "no") throw new Declined("The user has declined");
  if (answer === "away") throw otherwise;
}
