export const RegexApp = {
  /** A backup's password: eight or more characters of four classes, and nothing else. */
  password: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[@$!%*?&])[A-Za-z\d@$!%*?&]{8,}$/,
};

/** As many as its field takes. */
export const MOST_CHARACTERS = 32;

export const isBackupPassword = (password: string) => RegexApp.password.test(password);

/** No rule is shown while the user types the first characters. */
export const breaksRule = (password: string) => password.length >= 8 && !isBackupPassword(password);
