import { SignClient } from "@walletconnect/sign-client";
import { toDataURL } from "qrcode";

// For a tab in which no wallet lives: the same questions reach one on another device, or in another tab, over the relay.

/** The sandbox, past the names that its dapps have. */
const world = `127.0.0.1:${location.port}`;
const methods = ["eth_sendTransaction", "personal_sign", "eth_signTypedData_v4", "wallet_switchEthereumChain"];
const nameOf = (chainId) => `eip155:${Number(chainId)}`;

/** Wallets at the other end say "no" in other numbers than those in a page. */
function fail({ code, message }) {
  throw Object.assign(new Error(message), { code: /^500\d$/.test(code) ? 4001 : code });
}

async function start() {
  const client = await SignClient.init({
    projectId: "lemonade",
    relayUrl: `ws://${world}/relay`,
    metadata: {
      name: "Lemonade Stand",
      description: "A small dapp to try a wallet with",
      url: location.origin,
      icons: [`${location.origin}/icon.svg`],
    },
    logger: "silent",
    telemetryEnabled: false,
  });
  // The sandbox's relay vouches for this page by itself. Others leave that to a server on the internet.
  client.core.verify.register = async () => "";
  return client;
}

let starting;
const open = () => {
  starting ??= start();
  return starting;
};

/** Whatever only reads is asked of the chain itself. */
async function read(chainId, method, params) {
  const body = JSON.stringify({ jsonrpc: "2.0", id: 1, method, params });
  const headers = { "Content-Type": "application/json" };
  const answer = await fetch(`http://${world}/rpc/${Number(chainId)}`, { method: "POST", headers, body });
  const { result, error } = await answer.json();
  if (error) throw new Error(error.message);
  return result;
}

/** The wallet at the other end, as if it were in this page. */
function walletAt(client, { topic, namespaces }) {
  const names = namespaces.eip155.accounts.map((account) => account.split(":"));
  const chains = names.map(([, chain]) => `0x${Number(chain).toString(16)}`);
  let accounts = [names[0][2]];
  let [chainId] = chains;
  const listeners = {};
  const tell = (event, value) => listeners[event]?.(value);
  const part = () => {
    accounts = [];
    tell("accountsChanged", accounts);
  };
  for (const event of ["session_delete", "session_expire"])
    client.on(event, (gone) => {
      if (gone.topic === topic) part();
    });

  const ask = (method, params) =>
    client.request({ topic, chainId: nameOf(chainId), request: { method, params } }).catch(fail);

  return {
    on: (event, listener) => {
      listeners[event] = listener;
    },
    async request({ method, params }) {
      if (method === "eth_accounts" || method === "eth_requestAccounts") return accounts;
      if (method === "eth_chainId") return chainId;
      if (method === "wallet_switchEthereumChain") {
        const [{ chainId: wanted }] = params;
        // Each question names its chain, so there is nothing to ask where the wallet has said yes to it already.
        if (!chains.includes(wanted)) await ask(method, params);
        chainId = wanted;
        tell("chainChanged", chainId);
        return null;
      }
      return methods.includes(method) ? ask(method, params) : read(chainId, method, params);
    },
    async disconnect() {
      part();
      await client.disconnect({ topic, reason: { code: 6000, message: "The guest has left" } }).catch(() => {});
    },
  };
}

/** Shows a code for the wallet to read, and waits for the wallet. */
export async function pair(show) {
  const client = await open();
  const events = ["accountsChanged", "chainChanged"];
  const { uri, approval } = await client.connect({
    optionalNamespaces: { eip155: { chains: [nameOf(1), nameOf(56)], methods, events } },
  });
  show({ uri, picture: await toDataURL(uri, { width: 600, margin: 3 }) });
  return walletAt(client, await approval().catch(fail));
}

/** The wallet that this tab was connected to before it was loaded anew. */
export async function resume() {
  const client = await open();
  const session = client.session.getAll().at(-1);
  return session && walletAt(client, session);
}
