import { SignClient } from "@walletconnect/sign-client";
import { quiet } from "~/features/walletconnect/quiet";

// Several dapps live in one process, each on its own.
process.env.DISABLE_GLOBAL_CORE = "true";

const { SANDBOX_URL: sandbox = "" } = process.env;

type Options = NonNullable<Parameters<typeof SignClient.init>[0]>;

/** What a dapp keeps, for as long as it is open. */
function memory() {
  const kept = new Map<string, unknown>();
  return {
    getKeys: async () => [...kept.keys()],
    getEntries: async () => [...kept],
    getItem: async (key: string) => kept.get(key),
    setItem: async (key: string, value: unknown) => void kept.set(key, value),
    removeItem: async (key: string) => void kept.delete(key),
  } as Options["storage"];
}

/** Whatever the wallet says: an answer to the request with this number, or something of its own. */
interface Word {
  id: number;
  method?: string;
  result?: unknown;
  error?: { code: number; message: string };
}

interface Dapp {
  name?: string;
  /** What it says of itself. */
  url?: string;
  /** Where it really comes from. */
  origin?: string;
  /** By their number, or in other families by their name. */
  chains?: (number | string)[];
}

const nameOf = (chain: number | string) => (typeof chain === "number" ? `eip155:${chain}` : chain);

const methods: Record<string, string[]> = {
  eip155: ["eth_sendTransaction", "personal_sign", "eth_signTypedData_v4"],
  solana: ["solana_signTransaction", "solana_signMessage"],
  polkadot: ["polkadot_signTransaction", "polkadot_signMessage"],
};

/** What it would like to have, by family. */
function wishesFor(chains: string[]) {
  const families = Object.entries(methods).map(([name, served]) => {
    const own = chains.filter((chain) => chain.startsWith(`${name}:`));
    return { name, chains: own, methods: served, events: ["accountsChanged", "chainChanged"] };
  });
  return Object.fromEntries(families.filter((one) => one.chains.length).map(({ name, ...wishes }) => [name, wishes]));
}

/** A dapp outside the wallet, on WalletConnect 2. */
export async function openDapp({
  name = "Tea house",
  url = "https://tea.example",
  origin = url,
  chains = [1, 56],
}: Dapp = {}) {
  const client = await SignClient.init({
    projectId: "journey",
    relayUrl: `${sandbox.replace("http", "ws")}/relay?origin=${origin}`,
    metadata: { name, url, description: "", icons: [] },
    storage: memory(),
    logger: quiet,
    telemetryEnabled: false,
  });
  // A wallet that has begun anew may say goodbye again. The client would fail at that, where nobody can catch it.
  const engine = client.engine as unknown as Record<string, (topic: string, request: object) => Promise<void>>;
  const { onSessionDeleteRequest } = engine;
  engine.onSessionDeleteRequest = async (topic, request) => {
    if (client.session.keys.includes(topic)) await onSessionDeleteRequest?.(topic, request);
  };
  const { uri = "", approval } = await client.connect({ optionalNamespaces: wishesFor(chains.map(nameOf)) });
  const session = approval();
  session.catch(() => {});
  const heard: Word[] = [];
  client.core.relayer.on("relayer_message", async ({ topic, message }: Record<"topic" | "message", string>) => {
    heard.push((await client.core.crypto.decode(topic, message)) as Word);
  });
  return {
    client,
    /** What its code says. */
    uri,
    session,
    /** The account that it was given. */
    account: async (family = "eip155") => (await session).namespaces[family]?.accounts[0]?.split(":")[2] ?? "",
    /** Asks the wallet. An answer of "no" comes as its text. */
    async asks(method: string, params: object, chain: number | string = 1): Promise<unknown> {
      const { topic } = await session;
      return client
        .request({ topic, chainId: nameOf(chain), request: { method, params } })
        .catch(({ message }) => message);
    },
    /** Sends anything, also what its client would not let through. */
    async says(method: string, params: object, id?: number) {
      const { topic } = await session;
      const { engine } = client as unknown as { engine: { sendRequest(message: object): Promise<number> } };
      return engine.sendRequest({ topic, method, params, clientRpcId: id, throwOnFailedPublish: true });
    },
    heard,
  };
}
