import type { Network } from "~/chains/catalogue/types";
import { sleeper } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { WalletInfo } from "~/store/wallet/state";
import { getAddressesFromMnemonic } from "./cardano";
import { evmAddress } from "./evm";
import { walletKeys } from "./keys";
import { solanaAddress } from "./solana";
import { hasFormat, POLKADOT_FORMAT, substrateAddress, VYN_FORMAT } from "./substrate";
import { tronAccount } from "./tron";

/** An empty text stands for a secret that is not known. */
interface Secrets {
  mnemonic: string;
  seed: string;
  seedVYN: string;
}

interface Family {
  derive(secrets: Secrets, network: Network): string | Promise<string>;
  /** For the families whose addresses differ from one network to the other. */
  isOf?(network: Network, address: string): boolean;
}

const substrate = (formats: Record<Network, number>): Family => ({
  derive: ({ seedVYN }, network) => seedVYN && substrateAddress(seedVYN, formats[network]),
  isOf: (network, address) => hasFormat(address, formats[network]),
});

/** The fields of a wallet besides its EVM address, in the order in which gaps are filled. */
const families = {
  addressVYN: substrate(VYN_FORMAT),
  addressSolana: { derive: ({ seed }) => seed && solanaAddress(seed) },
  addressCardano: {
    derive: async ({ mnemonic }, network) =>
      mnemonic && (await getAddressesFromMnemonic(mnemonic, network)).baseAddress,
    isOf: (network, address) => address.startsWith(network === "testnet" ? "addr_test1" : "addr1"),
  },
  addressTron: { derive: ({ seed }) => seed && tronAccount(seed).address },
  addressPolkadot: substrate(POLKADOT_FORMAT),
} satisfies Partial<Record<keyof WalletInfo, Family>>;

export type AddressField = keyof typeof families;

const fields = Object.keys(families) as AddressField[];

/** Which addresses a wallet lacks. One of another network is as good as none. */
export const missingAddresses = (wallet: WalletInfo, network: Network): AddressField[] =>
  fields.filter((field) => {
    const family: Family = families[field];
    return !wallet[field] || family.isOf?.(network, wallet[field]) === false;
  });

/** "" when the secret for it is missing or unusable. */
export async function deriveAddress(field: AddressField, secrets: Secrets, network: Network): Promise<string> {
  // Curve arithmetic is slow on a phone: the screen gets its turn between two families.
  await sleeper(0);
  return attempt(async () => families[field].derive(secrets, network), "");
}

export async function addressesOf(secrets: Secrets, network: Network): Promise<Record<AddressField, string>> {
  const addresses = { addressVYN: "", addressSolana: "", addressCardano: "", addressTron: "", addressPolkadot: "" };
  for (const field of fields) addresses[field] = await deriveAddress(field, secrets, network);
  return addresses;
}

/** All addresses of a recovery phrase, without any node. Empty texts when it is none. */
export async function deriveAddresses(phrase: string, network: Network) {
  const { privateKey, ...seeds } = await walletKeys.getPrivateKeyAndSeedFromMnemonic(phrase);
  const address = privateKey && evmAddress(privateKey);
  return { address, ...(await addressesOf({ mnemonic: phrase, ...seeds }, network)) };
}
