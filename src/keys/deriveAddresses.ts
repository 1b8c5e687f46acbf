import type { Network } from "~/chains/catalogue/types";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { WalletInfo } from "~/store/wallet/state";
import { getAddressesFromMnemonic } from "./derivation/cardano";
import { evmAddress } from "./derivation/evm";
import { solanaAddress } from "./derivation/solana";
import {
  hasFormat,
  POLKADOT_NETWORK_PARAMS,
  type SubstrateNetwork,
  substrateAddress,
  VYN_NETWORK_PARAMS,
} from "./derivation/substrate";
import { getAccount } from "./derivation/tron";
import { isPhrase } from "./phrase";
import { recordOf, type SensitiveWalletRecord, seedOf, seedVYNOf } from "./walletRecord";

interface Family {
  /** "" when the record lacks the secret that the address is derived from. */
  derive(record: SensitiveWalletRecord, network: Network): Promise<string>;
  /** For the families whose addresses depend on the network. */
  isOf?(network: Network, address: string): boolean;
}

const fromSeed = (derive: (seed: string) => string): Family => ({
  async derive(record) {
    const seed = await seedOf(record);
    return seed && derive(seed);
  },
});

const substrate = (networks: Record<Network, SubstrateNetwork>): Family => ({
  async derive(record, network) {
    const secret = await seedVYNOf(record);
    return secret && substrateAddress(secret, networks[network].numberSS58Format);
  },
  isOf: (network, address) => hasFormat(address, networks[network].numberSS58Format),
});

/** The address fields of a wallet besides its EVM address, in the order in which missing ones are derived. */
const families = {
  addressVYN: substrate(VYN_NETWORK_PARAMS),
  addressSolana: fromSeed(solanaAddress),
  addressCardano: {
    derive: async ({ mnemonic }, network) =>
      mnemonic && (await getAddressesFromMnemonic(mnemonic, network)).baseAddress,
    isOf: (network, address) => address.startsWith(network === "testnet" ? "addr_test1" : "addr1"),
  },
  addressTron: fromSeed((seed) => getAccount(seed).address),
  addressPolkadot: substrate(POLKADOT_NETWORK_PARAMS),
} satisfies Partial<Record<keyof WalletInfo, Family>>;

export type AddressField = keyof typeof families;

const fields = Object.keys(families) as AddressField[];

/** Which addresses a wallet lacks. One of the other network counts as missing. */
export const missingAddresses = (wallet: WalletInfo, network: Network): AddressField[] =>
  fields.filter((field) => {
    const family: Family = families[field];
    return !wallet[field] || family.isOf?.(network, wallet[field]) === false;
  });

/** "" when the record lacks the secret that the address is derived from. */
export async function deriveAddress(
  field: AddressField,
  record: SensitiveWalletRecord,
  network: Network,
): Promise<string> {
  // This is slow on a phone: let the screen redraw between two families.
  await sleeper(0);
  return attempt(() => families[field].derive(record, network), "");
}

/** The address of a phrase, of a seed or of a Substrate secret. Throws for any other text, and for another family's secret. */
export async function addressOf(field: AddressField, secret: string, network: Network): Promise<string> {
  const record: SensitiveWalletRecord = {
    privatekey: "",
    mnemonic: isPhrase(secret) ? secret : "",
    seed: /^[\da-f]{128}$/i.test(secret) ? secret : "",
    seedVYN: /^0x[\da-f]{64}$/i.test(secret) ? secret : "",
    isCorrectSeedVYN: true,
  };
  const address = await families[field].derive(record, network);
  if (!address) throw new Error("This chain has no address for this text");
  return address;
}

export async function addressesOf(record: SensitiveWalletRecord, network: Network) {
  const addresses = { addressVYN: "", addressSolana: "", addressCardano: "", addressTron: "", addressPolkadot: "" };
  for (const field of fields) addresses[field] = await deriveAddress(field, record, network);
  return addresses;
}

/** All addresses of a recovery phrase; undefined when it is invalid. Asks no node. */
export async function deriveAddresses(phrase: string, network: Network) {
  const record = await recordOf(phrase);
  if (record) return { address: evmAddress(record.privatekey), ...(await addressesOf(record, network)) };
}
