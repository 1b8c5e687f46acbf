import { SignClient } from "@walletconnect/sign-client";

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

interface Dapp {
  name?: string;
  /** What it says of itself. */
  url?: string;
  /** Where it really comes from. */
  origin?: string;
  chains?: number[];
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
    logger: "silent",
    telemetryEnabled: false,
  });
  const methods = ["eth_sendTransaction", "personal_sign", "eth_signTypedData_v4"];
  const { uri = "", approval } = await client.connect({
    optionalNamespaces: {
      eip155: { chains: chains.map((id) => `eip155:${id}`), methods, events: ["accountsChanged", "chainChanged"] },
    },
  });
  const session = approval();
  session.catch(() => {});
  return {
    client,
    /** What its code says. */
    uri,
    session,
    /** The account that it was given. */
    account: async () => (await session).namespaces.eip155?.accounts[0]?.split(":")[2] ?? "",
    /** Asks the wallet. An answer of "no" comes as its text. */
    async asks(method: string, params: unknown[], chainId = 1): Promise<unknown> {
      const { topic } = await session;
      return client
        .request({ topic, chainId: `eip155:${chainId}`, request: { method, params } })
        .catch(({ message }) => message);
    },
  };
}
