import { buildConfig } from "~/platform/config";

/** Longer than any dapp takes that is still there. */
export const DAPP_TIMEOUT_MS = 15_000;

/** How the wallet introduces itself to dapps. */
export const WC_CLIENT_METADATA = {
  clientMeta: {
    description: "Tazmi Wallet - Crypto Wallet",
    url: buildConfig.WEBSITE_URL,
    icons: [buildConfig.WEBSITE_LOGO_URL],
    name: "Tazmi Wallet",
    ssl: true,
  },
};
export const WC_CLIENT_METADATA_V2 = WC_CLIENT_METADATA.clientMeta;

/** On `walletConnectHub`. Tells the session list and the browser that a connection was added or ended, in either version. */
export const WalletConnectEvents = {
  SessionRequest: "walletconnectSessionRequest",
  SessionRequestApproved: "walletconnectSessionRequest::approved",
  SessionRequestRejected: "walletconnectSessionRequest::rejected",
  ExistingSessionUpdate: "walletconnectExistingSessionUpdate",
  CallRequest: "walletconnectCallRequest",
  CallRequestApproved: "walletconnectCallRequest::approved",
  CallRequestRejected: "walletconnectCallRequest::rejected",
  CallRequestSucceeded: "walletconnectCallRequest::succeeded",
  CallRequestFailed: "walletconnectCallRequest::failed",
  ConnectedDAppsChanged: "walletconnectConnectedDAppsChanged",
} as const;

/** On `walletConnectHubV2`, where "session request" means something else. */
export const WalletConnectEventsV2 = {
  SessionProposal: "walletconnectSessionProposal",
  SessionProposalApproved: "walletconnectSessionProposal::approved",
  SessionProposalRejected: "walletconnectSessionProposal::rejected",
  ExistingSessionUpdate: "walletconnectExistingSessionUpdate",
  SessionRequest: "walletconnectSessionRequest",
  SessionRequestApproved: "walletconnectSessionRequest::approved",
  SessionRequestRejected: "walletconnectSessionRequest::rejected",
  SessionRequestSucceeded: "walletconnectSessionRequest::succeeded",
  SessionRequestFailed: "walletconnectSessionRequest::failed",
} as const;

// Agreed names that nothing in the app calls

export const WC_VERSIONS = { V1: 1, V2: 2 } as const;
