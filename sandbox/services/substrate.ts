import { u128 } from "@polkadot-api/substrate-bindings";
import { substrateAccount } from "~/core/substrateAddress";
import type { Service } from "../server";
import type { SubstrateChain } from "../substrate/chain";
import { fromHex, Refused, toHex, VERSION } from "../substrate/transactions";
import { hasGifts, journeyOf, LATE } from "../weather";

// biome-ignore lint/suspicious/noExplicitAny: each method knows what it is asked
type Params = any[];

const accountOf = (address: string) => toHex(substrateAccount(address) ?? new Uint8Array());

/** What a node answers. `late`: how many blocks it is behind the others. */
function methodsOf(chain: SubstrateChain, late: number): Record<string, (...params: Params) => unknown> {
  const head = Math.max(chain.height() - late, 0);
  const hashAt = (height: number) => (height <= head ? chain.hashAt(height) : null);
  function blockAt(hash = hashAt(head)) {
    const block = chain.blocks.find((one) => one.hash === hash);
    if (!block || block.height > head) throw new Refused(4003, `Client error: UnknownBlock: Header was not found`);
    return block;
  }
  const headerOf = ({ height, parent, extrinsicsRoot }: ReturnType<typeof blockAt>) => ({
    parentHash: parent,
    number: `0x${height.toString(16)}`,
    stateRoot: `0x${"00".repeat(32)}`,
    extrinsicsRoot,
    digest: { logs: [] },
  });

  return {
    system_properties: () => chain.properties,
    system_accountNextIndex: (address) => chain.nextNonce(accountOf(address)),
    state_getMetadata: () => chain.metadata,
    state_getRuntimeVersion: () => ({ specName: "sandbox", implName: "sandbox", ...VERSION }),
    state_getStorage: (key, at) => chain.read(key, blockAt(at).height),
    state_call(name, data) {
      if (name !== "TransactionPaymentApi_query_info")
        throw new Refused(4003, `Client error: Execution failed: Exported method ${name} is not found`);
      const bytes = fromHex(data).slice(0, -4);
      chain.parse(bytes);
      // Two compact weights and the class stand before the fee.
      return toHex(Buffer.concat([new Uint8Array([4, 4, 0]), u128.enc(chain.feeOf(bytes))]));
    },
    chain_getBlockHash: (which = head) => (Array.isArray(which) ? which.map(hashAt) : hashAt(which)),
    // A block is final once another one stands on it.
    chain_getFinalizedHead: () => hashAt(Math.max(head - 1, 0)),
    chain_getHeader: (hash) => headerOf(blockAt(hash)),
    chain_getBlock(hash) {
      const block = blockAt(hash);
      return { block: { header: headerOf(block), extrinsics: block.extrinsics }, justifications: null };
    },
    author_submitExtrinsic: (data) => chain.submit(fromHex(data)),
  };
}

const ACCOUNTS = "0x26aa394eea5630e07c48ae0c9558cef7b99d880ec681799c0cf30e8886371da9";

/** The account of whoever asks: nobody names a block to see their own balance. Its key ends with the public key. */
function askerIn(method: string, [about = "", block]: string[]) {
  if (method === "system_accountNextIndex") return accountOf(about);
  return method === "state_getStorage" && about.startsWith(ACCOUNTS) && !block ? `0x${about.slice(-64)}` : undefined;
}

/** A Substrate node. Questions come over its web socket, one by one. */
export const substrate =
  (open: () => SubstrateChain): Service =>
  async (request) => {
    const { id, method, params = [] } = await request.json();
    const chain = open();
    chain.catchUp();
    const asker = askerIn(method, params);
    if (asker && hasGifts(request)) chain.welcome(asker);
    if (asker) chain.visitors.set(journeyOf(request), asker);
    try {
      const answer = methodsOf(chain, Number(request.headers.get(LATE)))[method];
      if (!answer) throw new Refused(-32601, "Method not found");
      return Response.json({ jsonrpc: "2.0", id, result: answer(...params) });
    } catch (error) {
      if (!(error instanceof Refused)) throw error;
      const { code, message, data } = error;
      return Response.json({ jsonrpc: "2.0", id, error: { code, message, data } });
    }
  };

/** For tests: what an account holds in base units, so many blocks at once, or a memo. */
export const substrateControl = (open: () => SubstrateChain) => ({
  async forward(body: string) {
    const { method, params } = JSON.parse(body);
    open().catchUp();
    const answers: Record<string, () => unknown> = {
      holds: () => String(open().holdings(accountOf(params[0])).free),
      skip: () => open().skip(params[0]),
      remember: () => open().remember(params[0], params[1]),
    };
    return Response.json({ result: answers[method]?.() });
  },
});
