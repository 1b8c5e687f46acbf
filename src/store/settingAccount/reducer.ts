/*
 * Applies the account settings' actions, nearly all of them through edit, which swaps one wallet's
 * entry in one field and leaves the other wallets' entries as they are. The small helpers add and
 * remove make the list changes, while the trust cases pass their own callbacks. Those return the
 * map they were given when there is nothing to do, which lets edit hand back the same state.
 */
import { RESTORE_WALLET } from "../auth/actions";
import {
  DISABLE_CHAIN,
  DISABLE_TOKEN,
  ENABLE_CHAIN,
  ENABLE_LIST_TOKEN,
  ENABLE_TOKENS,
  MIGRATE_SETTING_ACCOUNT,
  REVOKE_ALL_TRUSTED_APPLICATIONS,
  REVOKE_TRUSTED_APPLICATION,
  SET_AVATAR,
  type SettingAccountAction,
  SWITCH_TRANSACTION_AUTH,
  TRUST_APPLICATION,
  UPDATE_TRUSTED_APPLICATION_METADATA,
} from "./actions";
import { initialState, type SettingAccountState } from "./state";

/** Edits one wallet's entry of a setting. An edit that answers with the old value changes nothing. */
function edit<Field extends keyof SettingAccountState, Value extends SettingAccountState[Field][string]>(
  state: SettingAccountState,
  field: Field,
  wallet: string | undefined,
  change: (old: Value | undefined) => Value | undefined,
): SettingAccountState {
  const key = wallet ?? "";
  const old = state[field][key] as Value | undefined;
  const next = change(old);
  // The comparison is by identity. It catches equal booleans and strings and callbacks that return
  // their argument, but add and remove build a new array each time.
  return next === old ? state : { ...state, [field]: { ...state[field], [key]: next } };
}

/**
 * Since concat takes one id or a list of them, both token actions can share a case. Duplicates are
 * kept.
 */
const add =
  (added: string | string[]) =>
  (list: string[] = []) =>
    list.concat(added);
/**
 * Drops every copy: ["rpc", "rpc", "other"] without "rpc" is ["other"]. A wallet without a list
 * gets an empty one.
 */
const remove =
  (removed: string) =>
  (list: string[] = []) =>
    list.filter((entry) => entry !== removed);

export function settingAccountReducer(state = initialState, action: SettingAccountAction): SettingAccountState {
  switch (action.type) {
    // This list names what is hidden, so disabling adds to it. The tokens list names what is
    // shown, so there enabling adds.
    case DISABLE_CHAIN: {
      const { wallet, chainRpc } = action.payload.data;
      return edit(state, "chainDisable", wallet, add(chainRpc));
    }
    case ENABLE_CHAIN: {
      const { wallet, chainRpc } = action.payload.data;
      return edit(state, "chainDisable", wallet, remove(chainRpc));
    }
    case ENABLE_TOKENS:
    case ENABLE_LIST_TOKEN: {
      const { wallet, addressContract } = action.payload.data;
      return edit(state, "tokens", wallet, add(addressContract));
    }
    case DISABLE_TOKEN: {
      const { wallet, addressContract } = action.payload.data;
      return edit(state, "tokens", wallet, remove(addressContract));
    }
    case SET_AVATAR: {
      const { wallet, avatar } = action.payload.data;
      return edit(state, "avatar", wallet, () => avatar);
    }
    case TRUST_APPLICATION: {
      const { wallet, app } = action.payload.data;
      // The first trust stays, with the moment it was given.
      return edit(state, "trustedApplications", wallet, (apps = {}) =>
        Object.hasOwn(apps, app.metadata.hostname) ? apps : { ...apps, [app.metadata.hostname]: app },
      );
    }
    case UPDATE_TRUSTED_APPLICATION_METADATA: {
      const { wallet, metadata } = action.payload.data;
      return edit(state, "trustedApplications", wallet, (apps) => {
        // The own-property check keeps an inherited name such as "constructor" from passing for a
        // trusted host.
        const app = apps && Object.hasOwn(apps, metadata.hostname) && apps[metadata.hostname];
        // The accounts and the moment of trust are kept. Returning apps as it came, even
        // undefined, creates no entry for a wallet.
        return app ? { ...apps, [metadata.hostname]: { ...app, metadata } } : apps;
      });
    }
    case REVOKE_TRUSTED_APPLICATION: {
      const { wallet, hostname } = action.payload.data;
      return edit(state, "trustedApplications", wallet, (apps) => {
        if (!apps?.[hostname]) return apps;
        const { [hostname]: _revoked, ...others } = apps;
        return others;
      });
    }
    case REVOKE_ALL_TRUSTED_APPLICATIONS:
      return edit(state, "trustedApplications", action.payload.data.wallet, () => ({}));
    case SWITCH_TRANSACTION_AUTH: {
      const { wallet, value } = action.payload.data;
      return edit(state, "transactionAuth", wallet, () => value);
    }
    case MIGRATE_SETTING_ACCOUNT:
      // The merge is shallow: a field that is given replaces that field for all wallets, and one
      // left out stays.
      return { ...state, ...action.payload.data };
    case RESTORE_WALLET:
      return initialState;
    default:
      return state;
  }
}
