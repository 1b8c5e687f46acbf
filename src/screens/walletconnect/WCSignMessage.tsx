import { CallPage, type CallProps } from "./CallPage";

/** Whatever costs this wallet no fee: texts and typed data, other families' transactions, and those that came signed. */
export function WCSignMessage({ onTransactionApprove, ...request }: CallProps) {
  return <CallPage {...request} onConfirm={() => onTransactionApprove()} />;
}

// Agreed names that nothing in the app calls
export { WCSignMessage as WCSendRawTransaction, WCSignMessage as WCSignTypedData };
