import { mnemonicToAccount } from "viem/accounts";
import { createWallet, importWallet } from "~/keys/createWallet";
import { deriveAddresses } from "~/keys/deriveAddresses";
import { configureStoreVYN } from "~/store/configureStore";
import { middle } from "../middle";

// A new wallet and a typed one as the screens make them, stored and with the addresses of all families, against the
// single EVM key that a common library derives.

const phrase = `${"abandon ".repeat(11)}about`;
const { persistor } = configureStoreVYN();

const ways = {
  create: createWallet,
  import: async () => {
    await importWallet("pharse", phrase);
    await deriveAddresses(phrase, "mainet");
  },
  plain: async () => mnemonicToAccount(phrase),
};

async function time(work: () => Promise<unknown>) {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** How many frames in a row the screen stands still while something is done. */
async function longestHalt(work: () => Promise<unknown>) {
  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  let isDone = false;
  let longest = 0;
  let last = await nextFrame();
  work().then(() => {
    isDone = true;
  });
  while (!isDone) {
    const now = await nextFrame();
    longest = Math.max(longest, now - last);
    last = now;
  }
  return Math.max(0, Math.round((longest * 60) / 1000) - 1);
}

async function measure() {
  await persistor.restored;
  // The first one is the slowest, and the one that people wait for.
  const halt = await longestHalt(ways.create);
  const times = { create: [] as number[], import: [] as number[], plain: [] as number[] };
  for (let round = 0; round < 7; round++) {
    for (const way of ["create", "import", "plain"] as const) times[way].push(await time(ways[way]));
  }
  return { halt, create: middle(times.create), import: middle(times.import), plain: middle(times.plain) };
}

Object.assign(globalThis, { result: measure() });
