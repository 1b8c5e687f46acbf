/** "asking": its fee has risen, and the user is asked about that. */
type PaymentStage = "none" | "sending" | "asking";

// One for the whole app: no history lists a payment before it is sent, so whoever opened the form anew could pay it twice.
let stage: PaymentStage = "none";
const listeners = new Set<() => void>();

export const readPaymentStage = () => stage;

export function setPaymentStage(next: PaymentStage) {
  stage = next;
  for (const changed of listeners) changed();
}

export function listenToPaymentStage(changed: () => void) {
  listeners.add(changed);
  return () => {
    listeners.delete(changed);
  };
}
