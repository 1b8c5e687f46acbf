import { whileKeyIsUsed } from "~/keys/keyUse";
import { FeeHasRisen } from "~/payments/feeLimit";
import { agree } from "./agree";

/**
 * Runs `act` with the fee that the user was shown, as decimal text in the chain's own coin. On `FeeHasRisen` it asks
 * the user about the new fee, and runs `act` again with that. Throws `Declined` when they decline. While
 * `act` runs, the wallet's key stays available even when the app is locked.
 */
export async function withinFee<Answer>(
  chainId: number,
  shownFee: string | undefined,
  act: (shownFee: string | undefined) => Promise<Answer>,
  /** Called when the question opens and when it closes, so that a sheet can make room. */
  onQuestion: (isOpen: boolean) => void = () => {},
): Promise<Answer> {
  for (let agreed = shownFee; ; ) {
    try {
      return await whileKeyIsUsed(() => act(agreed));
    } catch (error) {
      if (!(error instanceof FeeHasRisen)) throw error;
      const [before, { fee }] = [agreed, error];
      const { askAboutFee } = await import("./FeeQuestion");
      await agree(() => {
        onQuestion(true);
        return askAboutFee(chainId, fee, before).finally(() => onQuestion(false));
      }, error);
      agreed = fee;
    }
  }
}
