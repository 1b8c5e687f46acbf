import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import { readBrokenJson, readBrokenList } from "~/core/brokenJson";
import { listOf, readAs } from "~/core/shapes";
import { buildConfig } from "~/platform/config";
import { defaultTokens } from "./contract/defaultTokens";
import { withCurrentNames } from "./currentNames";
import { migrateState, SCHEMA_VERSION, type StoredState } from "./migrations";
import { PERSISTED_SLICES } from "./persistedSlices";
import { storedShapes, walletShape } from "./storedShapes";
import type { RootState } from "./types";
import type { WalletInfo } from "./wallet/state";

type Entry = Record<string, unknown>;

const isRecord = (value: unknown): value is Entry =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** What is left of a text that is no JSON any more. Behind a fault each slice is looked for by its name. */
function readParts(text: string): Entry {
  const { value, end } = readBrokenJson(text);
  const parts: Entry = isRecord(value) ? value : {};
  let from = end;
  for (const slice of PERSISTED_SLICES) {
    const mark = `,"${slice}":`;
    const at = text.indexOf(mark, from);
    if (at < 0) continue;
    const part = readBrokenJson(text, at + mark.length);
    parts[slice] = part.value;
    from = part.end;
  }
  return parts;
}

function parse(text: string): { entry: Entry; isWhole: boolean } {
  try {
    const entry = JSON.parse(text);
    if (isRecord(entry)) return { entry, isWhole: typeof entry.version === "number" };
  } catch {}
  return { entry: readParts(text), isWhole: false };
}

/**
 * The first of the list replaces a missing main wallet. Where the list itself is in doubt, the wallets known elsewhere
 * count, too, and there is a PIN before them unless the state says no.
 */
async function withAllWallets(state: StoredState, isDamaged: boolean, readCopy: () => Promise<WalletInfo[]>) {
  const { info, listWallet, isSetupPincode } = state.wallet ?? {};
  const isListed = info === undefined || listWallet?.some(({ address }) => address === info.address);
  const isSound = !isDamaged && listWallet && isListed && (isSetupPincode !== undefined || !listWallet.length);
  if (isSound && (info || !listWallet.length)) return state;
  const others = isSound ? [] : await readCopy();
  const known = [...(listWallet ?? []), ...(info ? [info] : []), ...others];
  const wallets = known
    .filter(({ address }, at) => known.findIndex((one) => one.address === address) === at)
    .map((wallet) =>
      wallet.name ? wallet : { ...wallet, ...others.find(({ address }) => address === wallet.address) },
    );
  if (!wallets.length) return state;
  const main = info && wallets.find(({ address }) => address === info.address);
  return {
    ...state,
    wallet: { ...state.wallet, info: main ?? wallets[0], listWallet: wallets, isSetupPincode: isSetupPincode ?? true },
    // They may be those of another main wallet.
    ...(!main && {
      chain: { ...state.chain, balanceChains: {} },
      contract: { ...state.contract, balanceContract: {} },
    }),
  };
}

/** Default tokens that are gone come back, and a wallet whose choice of tokens cannot be read shows them. */
function withDefaults(state: StoredState): StoredState {
  const isTest = state.config?.network === "testnet";
  const tokens = isTest ? SMART_CONTRACTS_TESTNET : SMART_CONTRACTS_MAINET;
  const defaults = defaultTokens(tokens, isTest ? CHAINS_SUPPORT_TESTNET : CHAINS_SUPPORT_MAINET);
  const shown = tokens.map(({ id }) => id).filter((id) => id !== buildConfig.EXCLUDED_BASE_TOKEN);
  const addresses = (state.wallet?.listWallet ?? []).map(({ address }) => address);
  return {
    ...state,
    contract: { ...state.contract, smartContract: { ...defaults, ...state.contract?.smartContract } },
    settingAccount: {
      ...state.settingAccount,
      tokens: { ...Object.fromEntries(addresses.map((address) => [address, shown])), ...state.settingAccount?.tokens },
    },
  };
}

/** The wallets in the entry that lies beside the state, which may be damaged as well. */
export const readWalletCopy = (text: string) => readAs(listOf(walletShape), readBrokenList(text)) ?? [];

/**
 * The stored state as far as it can be read, in the form of this release. `readCopy` brings the wallets' list from another
 * place and is asked only where the state's own is damaged.
 */
export async function readStoredState(text: string, readCopy: () => Promise<WalletInfo[]>) {
  const { entry, isWhole } = parse(text);
  const damaged = new Set<string>(isWhole ? [] : ["version"]);
  const slices: Entry = { ...entry };
  for (const slice of PERSISTED_SLICES) {
    if (slice in entry) slices[slice] = readAs<object>(storedShapes[slice], entry[slice], () => damaged.add(slice));
    else if (!isWhole) damaged.add(slice);
  }
  const { version, ...stored } = slices;
  const migrated = withCurrentNames(
    migrateState(stored as StoredState, typeof version === "number" ? version : SCHEMA_VERSION),
  );
  const complete = await withAllWallets(migrated, damaged.has("wallet"), readCopy);
  return { stored: damaged.size ? withDefaults(complete) : complete, isWhole: !damaged.size };
}

/** What is left when everything begins anew. The lock is on again, even if its owner had switched it off. */
export const keepWallets = ({ wallet, config: { language, theme, network } }: RootState): StoredState =>
  withDefaults({
    config: { firstUseApp: false, language, theme, network },
    wallet: { ...wallet, tmpWallet: undefined, isSetupPincode: wallet.isSetupPincode || wallet.listWallet.length > 0 },
  });
