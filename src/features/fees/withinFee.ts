import { delayUntilAppUnlock } from "~/services/appUnlock";
import { Declined, FeeHasRisen } from "~/wallet/agreement";
import { whileKeyIsUsed } from "~/wallet/keyUse";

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
      // While the app stays locked the user cannot be asked: nothing was sent, and the caller reports that.
      if (!(error instanceof FeeHasRisen) || !(await delayUntilAppUnlock())) throw error;
      const { askAboutFee } = await import("./FeeQuestion");
      onQuestion(true);
      const answer = await askAboutFee(chainId, error.fee, agreed);
      onQuestion(false);
      if (answer === "no") throw new Declined("The new fee was declined");
      if (answer === "away") throw error;
      agreed = error.fee;
    }
  }
}
