import { type SubstrateChain, startSubstrate } from "./chain";
import { assetHubMetadata, polkadotMetadata, vynMetadata } from "./metadata";

/** Reading what a runtime tells of itself takes a moment: each chain begins when somebody first asks it. */
function onDemand(start: () => SubstrateChain) {
  let chain: SubstrateChain | undefined;
  return () => {
    chain ??= start();
    return chain;
  };
}

const DOT = 10n ** 10n;
const ROC = 10n ** 12n;
const VYN = 10n ** 18n;

export const startSubstrateChains = () => ({
  polkadot: onDemand(() =>
    startSubstrate({
      metadata: assetHubMetadata(),
      // Anybody can give another asset the coin's own symbol.
      otherAsset: { id: "standard_assets/1984", symbol: "DOT" },
      properties: { ss58Format: 0, tokenDecimals: 10, tokenSymbol: "DOT" },
      gift: 100n * DOT,
      feePerByte: DOT / 10_000n,
    }),
  ),
  rococo: onDemand(() =>
    startSubstrate({
      metadata: polkadotMetadata(),
      properties: { ss58Format: 42, tokenDecimals: 12, tokenSymbol: "ROC" },
      gift: 100n * ROC,
      feePerByte: ROC / 10_000n,
    }),
  ),
  vyn: onDemand(() =>
    startSubstrate({
      metadata: vynMetadata(VYN / 10n),
      properties: { ss58Format: 2209, tokenDecimals: 18, tokenSymbol: "VYN" },
      gift: 1000n * VYN,
      feePerByte: VYN / 10_000n,
    }),
  ),
});
