/** The betting bot's pauses and limits, in milliseconds. */
export const TIME = {
  TIMEOUT: 10000,
  ORDER_SUCCESS: 2000,
  TIME_RANDOM: 1000,
  ORDER_RETRY_SUCCESS: 5000,
  TIME_START_ROUND: 3000,
  FAST: 200,
  MEDIUM: 500,
  SLOW: 700,
  CLEAR_CLAIM_STATUS: 20000,
  CHECK_BETTING_TIME: 25000,
} as const;
