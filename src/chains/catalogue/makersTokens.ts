import { getCheckSumAddress } from "~/core/evmAddress";
import { buildConfig } from "~/platform/config";

/** In mixed letters, or without any, it is taken as it stands: to hash an address would hold the first screen up. */
const withChecksum = (address: string) =>
  /[A-F]/.test(address) === /[a-f]/.test(address) ? address : getCheckSumAddress(address);

// The maker's tokens. "" where this build does not know the contract: what depends on it is left out.
export const VYN_TOKEN = withChecksum(buildConfig.VYN_TOKEN_BSC);
export const VYN_TOKEN_TESTNET = withChecksum(buildConfig.VYN_TOKEN_BSC_TESTNET);
export const VUZ_TOKEN = withChecksum(buildConfig.VUZ_TOKEN_BSC);
