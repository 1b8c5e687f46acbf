/*
 * Builds the actions that change one wallet's settings: hidden chains, shown tokens, avatar,
 * trusted dapps and the confirmation of sends. Each creator pairs a type constant with a payload
 * under data, and the reducer switches on that constant. Importing resetWallet only as a type lets
 * the union include it without loading the auth module at run time.
 */
import type { resetWallet } from "../auth/actions";
import type { SettingAccountState, TrustedApplication } from "./state";

export const DISABLE_CHAIN = "DIABLE_CHAIN";
export const ENABLE_CHAIN = "ENABLE_CHAIN";
export const ENABLE_TOKENS = "ENABLE_TOKENS";
export const ENABLE_LIST_TOKEN = "ENABLE_LIST_TOKEN";
/**
 * The string differs from the constant's name, so compare through the constant and not through a
 * typed-out literal.
 */
export const DISABLE_TOKEN = "DISABLED_TOKEN";
export const SET_AVATAR = "SET_AVATAR";
export const TRUST_APPLICATION = "TRUST_APPLICATION";
export const UPDATE_TRUSTED_APPLICATION_METADATA = "UPDATE_TRUSTED_APPLICATION_METADATA";
export const REVOKE_TRUSTED_APPLICATION = "REVOKE_TRUSTED_APPLICATION";
export const REVOKE_ALL_TRUSTED_APPLICATIONS = "REVOKE_ALL_TRUSTED_APPLICATIONS";
export const SWITCH_TRANSACTION_AUTH = "SWITCH_TRANSACTION_AUTH";
export const MIGRATE_SETTING_ACCOUNT = "MIGRATE_SETTING_ACCOUNT";

// `wallet` is always a wallet's EVM address, whatever the chain.

/** Hides a chain, which is named by its record's rpcUrl. */
export const disableChain = (wallet: string, chainRpc: string) =>
  ({ type: DISABLE_CHAIN, payload: { data: { wallet, chainRpc } } }) as const;

/**
 * Takes out all entries equal to chainRpc, so one call shows a chain again even if it was hidden
 * twice.
 */
export const enableChain = (wallet: string, chainRpc: string) =>
  ({ type: ENABLE_CHAIN, payload: { data: { wallet, chainRpc } } }) as const;

/** Shows one token, named by its id. */
export const enableToken = (wallet: string, addressContract: string, listAddress: string[] = []) =>
  ({ type: ENABLE_TOKENS, payload: { data: { wallet, addressContract, listAddress } } }) as const;

/**
 * Adds the ids to those already shown; it does not replace the list.
 */
export const enableListToken = (wallet: string, addressContract: string[]) =>
  ({ type: ENABLE_LIST_TOKEN, payload: { data: { wallet, addressContract } } }) as const;

export const disableToken = (wallet: string, addressContract: string) =>
  ({ type: DISABLE_TOKEN, payload: { data: { wallet, addressContract } } }) as const;

/** One wallet's avatar. The app's own one is set through the config. */
export const setAvatar = (wallet: string, avatar: string) =>
  ({ type: SET_AVATAR, payload: { data: { wallet, avatar } } }) as const;

/**
 * The trust is filed under app.metadata.hostname. If the wallet already trusts that host, the
 * stored record wins and this one is dropped.
 */
export const trustApplication = (wallet: string, app: TrustedApplication) =>
  ({ type: TRUST_APPLICATION, payload: { data: { wallet, app } } }) as const;

/**
 * Replaces the metadata as a whole, and only for a host that the wallet already trusts, so a
 * refresh cannot grant trust.
 */
export const updateTrustedApplicationMeta = (wallet: string, metadata: TrustedApplication["metadata"]) =>
  ({ type: UPDATE_TRUSTED_APPLICATION_METADATA, payload: { data: { wallet, metadata } } }) as const;

export const revokeTrustedApplication = (wallet: string, hostname: string) =>
  ({ type: REVOKE_TRUSTED_APPLICATION, payload: { data: { wallet, hostname } } }) as const;

/**
 * Leaves the wallet with an empty map; the other wallets keep their dapps.
 */
export const revokeAllTrustedApplications = (wallet: string) =>
  ({ type: REVOKE_ALL_TRUSTED_APPLICATIONS, payload: { data: { wallet } } }) as const;

/** Whether the wallet's sends ask for the PIN or biometrics. */
export const switchTransactionAuth = (wallet: string, value: boolean) =>
  ({ type: SWITCH_TRANSACTION_AUTH, payload: { data: { wallet, value } } }) as const;

/**
 * The literal types kept by `as const` let the reducer narrow the payload in each case. A new
 * creator has to be listed here before the reducer can handle its action.
 */
export type SettingAccountAction = ReturnType<
  | typeof disableChain
  | typeof enableChain
  | typeof enableToken
  | typeof enableListToken
  | typeof disableToken
  | typeof setAvatar
  | typeof trustApplication
  | typeof updateTrustedApplicationMeta
  | typeof revokeTrustedApplication
  | typeof revokeAllTrustedApplications
  | typeof switchTransactionAuth
  | typeof migrateSettingAccount
  | typeof resetWallet
>;

// Agreed names that nothing in the app calls

/** Replaces whole fields, for all wallets. */
export const migrateSettingAccount = (data: Partial<SettingAccountState>) =>
  ({ type: MIGRATE_SETTING_ACCOUNT, payload: { data } }) as const;
