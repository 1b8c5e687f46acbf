/** What goes wrong in the reading layer, by a code that callers can ask for. */
const kind = (code: string, standard: string) =>
  class extends Error {
    /**
     * Set on each instance, so callers can tell the kinds apart by a string as well as by
     * `instanceof`. The `name` stays "Error".
     */
    readonly code = code;

    /**
     * A passed message replaces the standard text; the code stays the same.
     */
    constructor(message = standard) {
      super(message);
    }
  };

export const InvalidNetworkProviderConfigLength = kind(
  "InvalidNetworkProviderConfigLength",
  "Must provide network config for all supported chains",
);
export const UnsupportedChain = kind("UnsupportedChain", "Chain is not supported");
export const MissingNetworkProvider = kind("MissingNetworkProvider", "Missing network provider");
export const InvalidAddress = kind("InvalidAddress", "Invalid address");
export const InvalidContractAddress = kind("InvalidContractAddress", "Invalid contract address");
export const MissingSigner = kind("MissingSigner", "Missing signer");
export const InvalidNameService = kind("InvalidNameService", "Invalid domain resolve");
/**
 * Its code differs from the export name: compare with "InvalidResolveAddressToDomain".
 */
export const InvalidAddressToDomain = kind("InvalidResolveAddressToDomain", "Invalid resolve address to domain");
