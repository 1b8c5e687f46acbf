import type { SolanaChain } from "./chain";

/** Where the engine does not run, which is on Windows, the chain is down. It begins when somebody first asks. */
export function loadSolana() {
  let chain: Promise<SolanaChain | undefined> | undefined;
  const load = async () => {
    const { startSolana } = await import("./chain");
    return startSolana(await import("litesvm/dist/internal.js"));
  };
  return () => {
    chain ??= load().catch((error) => void console.error("Solana does not run here", error));
    return chain;
  };
}
