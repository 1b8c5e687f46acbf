import { delayUntilAppUnlock } from "~/services/appUnlock";
import { FeeHasRisen } from "~/wallet/agreement";
import { whileKeyIsUsed } from "~/wallet/keyUse";

/**
 * Carries out what a person has confirmed with the fee that they were shown, as decimal text in the chain's own coin. When it
 * has risen far above that, or none was known, they are asked again with the new one before anything is signed. Answers
 * nothing when they say no. The key stays meanwhile, whatever else the person turns to.
 */
export async function withinFee<Answer>(
  chainId: number,
  shownFee: string | undefined,
  act: (shownFee: string | undefined) => Promise<Answer>,
  /** Makes room for the question, and hears when it is answered. */
  onQuestion: (isOpen: boolean) => void = () => {},
): Promise<Answer | undefined> {
  for (let agreed = shownFee; ; ) {
    try {
      return await whileKeyIsUsed(() => act(agreed));
    } catch (error) {
      // Nobody can be asked while the app is locked for long: then it was not sent, and the caller says so.
      if (!(error instanceof FeeHasRisen) || !(await delayUntilAppUnlock())) throw error;
      const { askAboutFee } = await import("./FeeQuestion");
      onQuestion(true);
      const answer = await askAboutFee(chainId, error.fee, agreed);
      onQuestion(false);
      if (answer === "no") return undefined;
      if (answer === "away") throw error;
      agreed = error.fee;
    }
  }
}
