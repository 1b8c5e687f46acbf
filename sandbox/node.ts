import { type ChildProcess, spawn } from "node:child_process";
import { fileURLToPath } from "node:url";
import { freePort } from "../scripts/lib/freePort.mjs";

export type Call = [method: string, ...params: unknown[]];

export type Node = Awaited<ReturnType<typeof startNode>>;

const running = new Set<ChildProcess>();
process.on("exit", () => {
  for (const node of running) node.kill();
});

/** An EVM node with a chain of its own and a block every second. */
export async function startNode(chainId: number) {
  const url = `http://127.0.0.1:${await freePort()}`;
  const options = { "--chain-id": chainId, "--port": new URL(url).port, "--block-time": 1, "--accounts": 0 };
  const program = fileURLToPath(import.meta.resolve("@foundry-rs/anvil/bin.mjs"));
  const node = spawn(process.execPath, [program, "--silent", ...Object.entries(options).flat().map(String)]);
  running.add(node);

  /** Hands a request on as it is. */
  const forward = (body: string) =>
    fetch(url, { method: "POST", headers: { "Content-Type": "application/json" }, body });

  async function ask(...calls: Call[]) {
    if (!calls.length) return [];
    const body = calls.map(([method, ...params], id) => ({ jsonrpc: "2.0", id, method, params }));
    const answers: { result?: unknown; error?: { message: string } }[] = await forward(JSON.stringify(body)).then(
      (response) => response.json(),
    );
    const refused = answers.find(({ error }) => error);
    if (refused) throw new Error(refused.error?.message);
    return answers.map(({ result }) => result as string);
  }

  await until(() => ask(["eth_chainId"]).catch(() => undefined));
  return { forward, ask, stop: () => node.kill() };
}

/** Asks again and again until there is an answer, for ten seconds. */
export async function until<T>(question: () => Promise<T | undefined>): Promise<T> {
  for (const end = Date.now() + 10_000; Date.now() < end; ) {
    const answer = await question();
    if (answer) return answer;
    await new Promise((done) => setTimeout(done, 50));
  }
  throw new Error("The node took too long");
}
