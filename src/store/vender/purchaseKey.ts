import { OS } from "~/platform/device/os";

/** Where a purchase is noted until it is over. */
export const purchaseKey = (id: string) => `${OS.prefixPendingMoonpay}/${id}`;
