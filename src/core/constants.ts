/** The status field in the referral backend's answers. */
export const HTTP_CODE = { success: "1", error: "0" } as const;

/** Stands for a chain's native coin where a token address is expected. */
export const ZERO_ADDRESS = "0x0000000000000000000000000000000000000000";
