import type { PlainKey } from "~/i18n/keys";
import type { RequestKind } from "./readRequest";

/** The title of a dapp's request. */
export const requestTitles: Record<RequestKind, PlainKey> = {
  connect: "wcRequestScreen.connectDApp",
  payment: "wcRequestTransactionModal.transactionRequest",
  call: "browserScreen.smartContractInteraction",
  creation: "dappRequest.creation",
  permission: "dappRequest.permission",
  transfer: "dappRequest.transfer",
  order: "dappRequest.order",
  message: "browserScreen.signMessage",
  raw: "wcRequestTransactionModal.transactionRequest",
};
