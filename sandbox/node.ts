import { type ChildProcess, spawn } from "node:child_process";
import type { Readable } from "node:stream";
import { fileURLToPath } from "node:url";

export type Call = [method: string, ...params: unknown[]];

export type Node = Awaited<ReturnType<typeof startNode>>;

const running = new Set<ChildProcess>();
process.on("exit", () => {
  for (const node of running) node.kill();
});

/** An EVM node with a chain of its own. As long as it is not paused, it has a new block every second. */
export async function startNode(chainId: number) {
  // It takes a port itself: one that we had found free could be another node's by now, and two worlds would share it.
  const options = { "--chain-id": chainId, "--port": 0, "--prune-history": 128, "--accounts": 0 };
  const program = fileURLToPath(import.meta.resolve("@foundry-rs/anvil/bin.mjs"));
  const node = spawn(process.execPath, [program, "--no-mining", ...Object.entries(options).flat().map(String)], {
    stdio: ["ignore", "pipe", "inherit"],
  });
  running.add(node);
  const url = `http://${await readAddress(node.stdout)}`;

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
  // On a clock of its own the node keeps 1,500 past states, whatever it is told: gigabytes in a day.
  let isPaused = false;
  const clock = setInterval(() => isPaused || ask(["evm_mine"]).catch(() => undefined), 1000);
  const stop = () => {
    clearInterval(clock);
    node.kill();
  };
  return { forward, ask, stop, pause: (pauses: boolean) => (isPaused = pauses) };
}

/** Waits until the node tells where it listens. It goes on telling what it does, which nobody keeps. */
const readAddress = (output: Readable) =>
  new Promise<string>((done, fail) => {
    let told = "";
    const read = (text: Buffer) => {
      told += text;
      const address = /Listening on (\S+)\n/.exec(told)?.[1];
      if (!address) return;
      output.off("data", read).resume();
      done(address);
    };
    output.on("data", read).once("end", () => fail(new Error(`The node did not start: ${told}`)));
  });

/** Asks again and again until there is an answer, for ten seconds. */
export async function until<T>(question: () => Promise<T | undefined>): Promise<T> {
  for (const end = Date.now() + 10_000; Date.now() < end; ) {
    const answer = await question();
    if (answer) return answer;
    await new Promise((done) => setTimeout(done, 50));
  }
  throw new Error("The node took too long");
}
