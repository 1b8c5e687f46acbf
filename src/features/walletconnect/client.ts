import "~/platform/signClient";
import { SignClient } from "@walletconnect/sign-client";
import { Buffer } from "buffer";
import { withTimeout } from "~/core/async";
import { ShortCache } from "~/core/shortCache";
import { buildConfig } from "~/platform/config";
import { clientStorage } from "./clientStorage";
import { WC_CLIENT_METADATA_V2 } from "./constants";
import { quiet } from "./quiet";

// Without it the client believes no proof of where a message comes from, and does not say so.
Object.assign(globalThis, { Buffer });

export const DEFAULT_RELAY_URL = buildConfig.WALLET_CONNECT_RELAY_URL;
const { WALLET_CONNECT_PROJECT_ID, WALLET_CONNECT_VERIFY_URL } = buildConfig;

type Options = NonNullable<Parameters<typeof SignClient.init>[0]>;
export type Client = Awaited<ReturnType<typeof SignClient.init>>;

/** A page has to name its own address. */
const { origin: ownOrigin = WC_CLIENT_METADATA_V2.url } = globalThis.location ?? {};

/** For a message without a proof of its origin: it may have been attested beforehand. */
async function fetchAttestation(hash: string) {
  const asking = fetch(`${WALLET_CONNECT_VERIFY_URL}/attestation/${hash}?v2Supported=true`);
  const answer = await withTimeout(5000, asking, undefined);
  return answer?.ok ? answer.json() : undefined;
}

export async function openClient(): Promise<Client> {
  // A second one would else get what is left of the first.
  Object.assign(globalThis, { _walletConnectCore_: undefined, _walletConnectCore__count: 0 });
  const client = await SignClient.init({
    projectId: WALLET_CONNECT_PROJECT_ID,
    relayUrl: DEFAULT_RELAY_URL,
    metadata: { ...WC_CLIENT_METADATA_V2, url: ownOrigin },
    storage: clientStorage as unknown as Options["storage"],
    logger: quiet,
    telemetryEnabled: false,
    // Otherwise the client holds every request back until the earlier one is answered, even of another dapp.
    signConfig: { disableRequestQueue: true },
  });
  const { relayer, verify } = client.core;
  Object.assign(verify, { verifyUrlV3: `${WALLET_CONNECT_VERIFY_URL}/v3`, fetchAttestation });
  // Calls that find no line would each open one and close the others': four at once never end, with hundreds a second.
  const line = relayer as unknown as { connect(url?: string): Promise<void> };
  const connect = line.connect.bind(relayer);
  const connecting = new ShortCache<void>(0);
  line.connect = (url) => connecting.get("", () => connect(url));
  const publish = relayer.publish.bind(relayer);
  // The answer is encrypted, but the client would send method, chain and transaction to the relay in clear text.
  relayer.publish = (topic, message, options) => publish(topic, message, { ...options, tvf: undefined });
  const update = client.session.update.bind(client.session);
  // Only the wallet decides about accounts and chains. The client would accept new ones from the dapp.
  client.session.update = async (topic, { namespaces, ...change }) => {
    if (namespaces) throw new Error("Not for a dapp to say");
    await update(topic, change);
  };
  return client;
}

/** For good, with all that it has stored. */
export async function closeClient({ core }: Client) {
  core.heartbeat.stop();
  await core.relayer.transportClose();
  // It would write down again what it still knows.
  core.storage = { ...clientStorage, setItem: async () => {} } as typeof core.storage;
  await clientStorage.clear();
}
