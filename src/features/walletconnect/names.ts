import { fromNetworkId } from "~/chains/catalogue/networkIds";
import { NonEVMChainId } from "~/core/chainIds";
import { formatWcUri } from "~/core/walletConnect";

// Chains and accounts as dapps name them (CAIP-2, CAIP-10): "eip155:56", and behind another colon the address.

export const CAIP2 = { EIP155: "eip155", Solana: "solana", Polkadot: "polkadot" } as const;

const familyChains: Record<string, number> = {
  [CAIP2.Solana]: NonEVMChainId.SOL,
  [CAIP2.Polkadot]: NonEVMChainId.DOT,
};

/** The wallet's own chain id; undefined for a chain that it lacks. */
const getTazmiChainId = (namespace: string, reference: string) =>
  namespace === CAIP2.EIP155 ? fromNetworkId(Number(reference)) : familyChains[namespace];

function parseNamespacedChain(chain: string) {
  const [namespace = "", reference = ""] = chain.split(":");
  return { namespace, reference, chainId: getTazmiChainId(namespace, reference) };
}

function parseNamespacedAddress(account: string) {
  const [namespace = "", reference = "", ...address] = account.split(":");
  return { namespace, reference, address: address.join(":"), chainId: getTazmiChainId(namespace, reference) };
}

/** Only the chain; empty where the account does not name one. */
function getChainNamespaceFromNamespacedAddress(account: string): string {
  const { namespace, reference } = parseNamespacedAddress(account);
  return namespace && reference && `${namespace}:${reference}`;
}

const getAddressAndChainNamespacedFromNamespacedAddress = (account: string) => ({
  chain: getChainNamespaceFromNamespacedAddress(account) || undefined,
  address: parseNamespacedAddress(account).address,
});

export const WalletConnectHelper = {
  parseNamespacedChain,
  parseNamespacedAddress,
  getAddressAndChainNamespacedFromNamespacedAddress,

  // Agreed names that nothing in the app calls

  formatWcUri,
  getChainNamespaceFromNamespacedAddress,
};

// Agreed names that nothing in the app calls

export const CAIP2_CHAIN_NAMESPACE_TO_CHAIN_ID = familyChains;
