import type { ProposalTypes, SessionTypes, Verify } from "@walletconnect/types";
import { buildApprovedNamespaces } from "@walletconnect/utils";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { getDappLogo, getDomain } from "~/core/web";
import type { WalletInfo } from "~/store/wallet/state";
import { dappMethods } from "../dapps/confirmedMethods";
import type { Asker } from "../dapps/readRequest";
import { checkIsTrustedApplication } from "./accounts";
import type { Client } from "./client";
import { type DappMetadata, readMetadata, siteOf } from "./dappMetadata";
import { CAIP2, WalletConnectHelper } from "./names";
import { SUPPORTED_CHAIN_IDS_V2 } from "./supportedChains";

/** What this wallet serves in each family of chains. */
const methods: Record<string, readonly string[]> = {
  [CAIP2.EIP155]: [...dappMethods.evm, "wallet_addEthereumChain", "wallet_switchEthereumChain"],
  [CAIP2.Solana]: dappMethods.solana,
  [CAIP2.Polkadot]: dappMethods.polkadot,
};
// Older dapps require the last three, though the session itself has the same information.
const events = ["accountsChanged", "chainChanged", "message", "connect", "disconnect"];

/** The chains of a proposal. A chain may also be given as the key, in place of its family. */
const getChainIdsFromProposal = ({ requiredNamespaces = {}, optionalNamespaces = {} }: ProposalTypes.Struct) =>
  [requiredNamespaces, optionalNamespaces].flatMap((namespaces) =>
    Object.entries(namespaces).flatMap(([name, { chains = [] }]) => (name.includes(":") ? [name] : chains)),
  );

/** What a dapp insists on for a family of chains. A name that the wallet does not know may still never be used. */
const requiredIn = ({ requiredNamespaces = {} }: ProposalTypes.Struct, family: string) => {
  const own = Object.entries(requiredNamespaces).flatMap(([name, wish]) => (name.split(":")[0] === family ? wish : []));
  return { methods: own.flatMap((wish) => wish.methods), events: own.flatMap((wish) => wish.events) };
};

/**
 * What a dapp gets that proposes a session: of what it wants, all that the wallet has. Undefined when that is not
 * enough for the dapp.
 */
export function readProposal(proposal: ProposalTypes.Struct, wallet: WalletInfo): SessionTypes.Namespaces | undefined {
  const supportedNamespaces: Record<string, Required<SessionTypes.Namespace>> = {};
  for (const chain of new Set(getChainIdsFromProposal(proposal))) {
    const { namespace, chainId } = WalletConnectHelper.parseNamespacedChain(chain);
    const address = chainId !== undefined && SUPPORTED_CHAIN_IDS_V2.has(chainId) && getWalletAddress(chainId, wallet);
    if (!address) continue;
    const required = requiredIn(proposal, namespace);
    supportedNamespaces[namespace] ??= {
      chains: [],
      accounts: [],
      // What the wallet does not serve is refused when it is called.
      methods: [...new Set([...(methods[namespace] ?? []), ...required.methods])],
      events: [...new Set([...events, ...required.events])],
    };
    supportedNamespaces[namespace].chains.push(chain);
    supportedNamespaces[namespace].accounts.push(`${chain}:${address}`);
  }
  if (!Object.keys(supportedNamespaces).length) return undefined;
  try {
    return buildApprovedNamespaces({ proposal, supportedNamespaces });
  } catch {
    return undefined;
  }
}

/** Each chain once, with the account that the dapp gets there. */
export const accountsIn = (namespaces: SessionTypes.Namespaces) =>
  Object.values(namespaces)
    .flatMap(({ accounts }) => accounts.map(WalletConnectHelper.parseNamespacedAddress))
    .flatMap(({ chainId, address }) => (chainId === undefined ? [] : [{ chainId, address }]));

/** The dapp's identity: what the network has verified counts more than what the dapp claims. */
export function readAsker(
  metadata: DappMetadata,
  { validation, origin, isScam }: Verify.Context["verified"],
): { asker: Asker; pretends?: string } {
  const { name, icons } = metadata;
  const pretends = siteOf(metadata);
  // When the address is false, the name is not trusted either.
  if (validation === "INVALID") return { asker: { host: getDomain(origin) }, pretends };
  return { asker: { host: pretends, name, icon: getDappLogo(icons), isProven: validation === "VALID" && !isScam } };
}

/** Whether the main wallet has granted exactly this before, to the same verified site. */
export function isTrusted(
  namespaces: SessionTypes.Namespaces,
  { validation, origin, isScam }: Verify.Context["verified"],
): boolean {
  const known = validation === "VALID" && !isScam && checkIsTrustedApplication(origin);
  return known ? accountsIn(namespaces).every(({ address }) => known.accounts.includes(address)) : false;
}

/** Verifies a proposal that an earlier run of the app has received: the client stores only its proof. */
export function whereFrom({ engine }: Client, proposal: ProposalTypes.Struct): Promise<Verify.Context> {
  const { getVerifyContext } = engine as unknown as { getVerifyContext(of: object): Promise<Verify.Context> };
  const { attestation, encryptedId } = proposal as { attestation?: string; encryptedId?: string };
  return getVerifyContext({
    attestationId: attestation,
    encryptedId,
    metadata: readMetadata(proposal.proposer.metadata),
  });
}
