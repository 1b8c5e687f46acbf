import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { sandboxService } from "~/platform/config/sandbox";
import { startCardano } from "./cardano";
import { type Chain, startChain } from "./chain";
import { listen, type Service } from "./server";
import { app } from "./services/app";
import { bridge } from "./services/bridge";
import { cardano } from "./services/cardano";
import { coins } from "./services/coins";
import { dapps } from "./services/dapps";
import { emptyHistory, explorer } from "./services/explorer";
import { flags } from "./services/flags";
import { gallery } from "./services/gallery";
import { devicesOf, gateway } from "./services/gateway";
import { indexer } from "./services/indexer";
import { onramp } from "./services/onramp";
import { relay, verify } from "./services/relay";
import { rpc } from "./services/rpc";
import { search } from "./services/search";
import { site } from "./services/site";
import { solana, solanaControl, solanaTokens } from "./services/solana";
import { subscan } from "./services/subscan";
import { substrate, substrateControl } from "./services/substrate";
import { swap } from "./services/swap";
import { tron, tronTokens } from "./services/tron";
import { loadSolana } from "./solana/engine";
import { startSubstrateChains } from "./substrate/chains";
import { startTron } from "./tron";
import { setWeather, throughWeather } from "./weather";

/** Reports of crashes and of use: taken and thrown away. */
const taken: Service = () => Response.json({});

/** The EVM chains speak one language; every other chain has its own, at its own address. */
function byFamily(families: Record<string, Service>, evm: Service): Service {
  return (request, path) => {
    const [node = "", ...rest] = path.split("/");
    const family = families[node] ?? families[node.replace(/~.*/, "")];
    return family ? family(request, rest.join("/")) : evm(request, path);
  };
}

/**
 * The world outside the app, on this machine. Without a port it listens where builds look for it. Without a list of its EVM
 * chains it has all of both networks of the app; most of them start when somebody first asks.
 */
export async function startSandbox(port = Number(new URL(sandboxService("")).port), chainIds?: number[]) {
  const chains = new Map<string, Chain>();
  const starts = new Map<string, Promise<unknown>>();
  const start = (id: string) => {
    const starting = starts.get(id) ?? startChain(Number(id)).then((chain) => chains.set(id, chain));
    starts.set(id, starting);
    // On a busy machine the next one who asks may have more luck.
    starting.catch(() => starts.delete(id));
    return starting;
  };
  const evmChains = [...CHAINS_SUPPORT_MAINET, ...CHAINS_SUPPORT_TESTNET].filter(({ type }) => type === "evm");
  const sleeping = chainIds ? [] : evmChains.map(({ chainId }) => String(chainId));
  const ledger = startCardano();
  const tronNode = startTron();
  const solanaChain = loadSolana();
  const { polkadot, rococo, vyn } = startSubstrateChains();
  const withVYN: Service = (request, path) => gateway(request, path, vyn, chains.get("56"));
  const services: Record<string, Service> = {
    analytics: taken,
    app: (request, path) => app(request, path, chains.get("56")),
    bridge,
    coins,
    crash: taken,
    explorer: byFamily(
      { "-1": tronTokens, "-2": solanaTokens, "-4": subscan(polkadot), "-4~rococo": subscan(rococo) },
      explorer(chains),
    ),
    flags,
    gallery,
    gateway: withVYN,
    "gateway-testnet": withVYN,
    indexer: indexer(chains),
    ipfs: gallery,
    onramp: onramp(chains),
    relay,
    rpc: byFamily(
      {
        "0": substrate(vyn),
        "-1": tron(tronNode),
        "-2": solana(solanaChain),
        "-3": cardano(ledger),
        "-4": substrate(polkadot),
        "-4~rococo": substrate(rococo),
      },
      rpc(chains),
    ),
    search,
    site,
    swap,
    verify,
  };

  const others = {
    "0": substrateControl(vyn),
    "-1": tronNode,
    "-2": solanaControl(solanaChain),
    "-3": ledger,
    "-4": substrateControl(polkadot),
  };
  const server = await listen(port, async (request, socket) => {
    const page = await dapps(request);
    if (page) return page;
    const [service = "", ...rest] = new URL(request.url).pathname.slice(1).split("/");
    if (service === "control") return control(request, rest, { ...Object.fromEntries(chains), ...others });
    return throughWeather(request, async (arrived) => {
      const [id = ""] = rest[0]?.split("~") ?? [];
      if (service === "explorer" && sleeping.includes(id) && !starts.has(id)) return emptyHistory();
      if (/^(rpc|explorer)$/.test(service) && sleeping.includes(id)) await start(id);
      const answer = services[service];
      return answer
        ? answer(arrived, rest.join("/"), socket)
        : new Response("The sandbox lacks this service", { status: 404 });
    });
  });
  await Promise.all((chainIds ?? [1, 56]).map((id) => start(String(id))));

  return {
    port: server.port,
    /** Ends an EVM chain, which takes much memory. Whoever asks for it again finds a new one. */
    end(chainId: number) {
      const id = String(chainId);
      chains.get(id)?.stop();
      chains.delete(id);
      starts.delete(id);
    },
    stop() {
      server.close();
      for (const chain of chains.values()) chain.stop();
    },
  };
}

/**
 * The way in for journeys: PUT /control/weather/<journey> says what goes wrong, POST /control/chain/<id> reaches a
 * chain's node past everything that stands between it and the app, PUT /control/pause/<id> stops and starts its blocks, and
 * GET /control/devices/<wallet> lists the push tokens of the devices that hear about a wallet.
 */
async function control(
  request: Request,
  [what, name = ""]: string[],
  chains: Record<string, { forward(body: string): Promise<Response>; pause?(pauses: boolean): boolean }>,
) {
  const chain = chains[name];
  if (what === "chain" && chain) return chain.forward(await request.text());
  if (what === "pause") return Response.json({ isPaused: chain?.pause?.(await request.json()) });
  if (what === "devices") return Response.json(devicesOf(name));
  if (what !== "weather") return new Response("Not found", { status: 404 });
  setWeather(name, await request.json());
  return Response.json({});
}
