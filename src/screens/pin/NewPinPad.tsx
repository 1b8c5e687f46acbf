/*
 * Draws the heading, the explanation and the pad for whichever entry useNewPin has current, and
 * picks the single error text that goes with them.
 */
import { FlexContainer } from "~/components/containers";
import { TextVYN } from "~/components/TextVYN";
import { PinPad } from "~/features/pin/PinPad";
import { useTranslation } from "~/i18n";
import type { useNewPin } from "./useNewPin";

type NewPinPadProps = { newPin: ReturnType<typeof useNewPin>; title: string; description: string; light?: boolean };

/** Where a new PIN is typed, and then typed again. */
export function NewPinPad({ newPin, title, description, light }: NewPinPadProps) {
  const { t } = useTranslation();
  const { entry, failures } = newPin;
  // After a mismatch failures is at least 1 and the step is typing again with an empty entry, so
  // the message shows until the first new digit is in. A refused store takes precedence over it.
  const startsAgain = failures > 0 && newPin.step === "typing" && entry.value === "";
  const fault = newPin.isRefused ? "notStored" : startsAgain ? "errorMessage" : undefined;
  return (
    <FlexContainer justifyContent="center" paddingBottom={32}>
      <TextVYN heading="h5" bold textAlign="center" role="heading" marginBottom={8}>
        {title}
      </TextVYN>
      <TextVYN sub textAlign="center" marginBottom={32}>
        {description}
      </TextVYN>
      <PinPad light={light} entry={entry} failures={failures} error={fault && t(`setupPinCodeScreen.${fault}`)} />
    </FlexContainer>
  );
}
