/** The status field in the referral backend's answers. */
export const HTTP_CODE = { success: "1", error: "0" } as const;

export const RegexApp = {
  /** A backup password: eight or more characters of four classes, and nothing else. */
  password: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[@$!%*?&])[A-Za-z\d@$!%*?&]{8,}$/,
};

/** Stands for a chain's native coin where a token address is expected. */
export const ZERO_ADDRESS = "0x0000000000000000000000000000000000000000";

/** The least gas added on top of an estimate. */
export const DEFAULT_GAS_LIMIT_MARGIN = 20000;
