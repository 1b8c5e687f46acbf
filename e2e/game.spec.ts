import { erc20Abi } from "viem";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import { expect, test } from "./fixtures";
import { Game, isPayment } from "./game";

// All of them turn the same game's clock.
test.describe.configure({ mode: "default", timeout: 240_000 });

const VUZ = SANDBOX_CONTRACTS.VUZ_TOKEN_BSC as `0x${string}`;
const TOKEN = 10n ** 18n;

test("the bot plays round after round, and each one pays what it owes", async ({ app, chain }) => {
  const game = new Game(app, chain, "VUZ");
  await game.opens();
  const first = await game.nextRound();
  const [late, won, lost, drawn] = [0n, 1n, 2n, 3n].map((later) => first + later) as [bigint, bigint, bigint, bigint];
  await game.ends(late, 5n, 1_000_000n);
  await game.ends(won, 5n);
  await game.ends(lost, -5n);
  await game.ends(drawn, 0n);

  await game.startsBot("3", "0");
  for (const epoch of [late, won, lost, drawn]) {
    await app.sees(`#${epoch} - VUZ`);
    await game.holds("3 LONG");
    expect(await game.tickets(epoch)).toEqual([3, 0]);
    if (epoch !== drawn) await game.nextRound();
  }
  // Whoever stops still gets what the last round brings.
  await app.taps("Stop bot");
  const after = await game.nextRound();
  for (const epoch of [late, won, drawn]) await expect.poll(() => game.isPaid(epoch), { timeout: 45_000 }).toBe(true);
  expect(await game.tickets(after)).toEqual([0, 0]);

  const [reward, base] = await game.share(won);
  const balance = { address: VUZ, abi: erc20Abi, functionName: "balanceOf", args: [game.player] } as const;
  expect(await chain.node(56).readContract(balance)).toBe((1000n - 2n * 30n) * TOKEN + (30n * TOKEN * reward) / base);
  // An allowance, four orders and three claims.
  expect(await game.sent()).toBe(8);
});

test("an order whose answer is lost while the app ends is not placed again", async ({ app, chain, page }) => {
  const game = new Game(app, chain, "BNB");
  await game.opens();
  const epoch = await game.nextRound();
  await chain.weather({ troubles: [{ path: "rpc/56", containing: "eth_sendRawTransaction", how: "lost" }] });
  const ordered = game.order();
  await game.startsBot("3", "2");
  await ordered;
  await page.reload();
  await app.typesPin();
  await chain.weather({});

  await game.comesBack();
  await app.sees("Bot is terminated");
  await app.taps("Stop bot");
  await game.startsBot("3", "2");
  await game.holds("3 LONG", "2 SHORT");
  expect(await game.tickets(epoch)).toEqual([3, 2]);
  expect(await game.sent()).toBe(2);
});

test("after Stop, and for another wallet, no order leaves", async ({ app, chain, page }) => {
  const game = new Game(app, chain, "BNB");
  await game.opens();
  const interruptions = [
    () => app.taps("Stop bot"),
    async () => {
      for (const step of ["Close", "Settings", "Wallets", "Add wallet", "Create new Tazmi wallet", "Finish"])
        await app.taps(step);
      await app.sees("Main wallet 2");
      await game.comesBack();
    },
  ];
  for (const [before, interrupts] of interruptions.entries()) {
    const epoch = await game.nextRound();
    // A lost round leaves nothing to claim, so that whatever leaves is an order.
    await game.ends(epoch, 5n);
    // SHORT comes first, and LONG once the wallet has heard how that has ended.
    await chain.weather({ troubles: [{ path: "rpc/56", containing: "eth_getTransactionReceipt", how: "down" }] });
    const ordered = game.order();
    await game.startsBot("3", "2");
    await ordered;
    await interrupts();
    await chain.weather({});
    await expect.poll(() => game.tickets(epoch)).toEqual([0, 2]);
    await page.waitForTimeout(4000);
    expect(await game.tickets(epoch)).toEqual([0, 2]);
    expect(await game.sent()).toBe(before + 1);
  }
  const strays: string[] = [];
  page.on("request", (sent) => isPayment(sent) && strays.push(sent.url()));
  await game.nextRound();
  await page.waitForTimeout(5000);
  expect(strays).toEqual([]);
});

test("the bot stops when gas has become dear, and says so", async ({ app, chain }) => {
  const game = new Game(app, chain, "BNB");
  await game.opens();
  await game.nextRound();
  await game.startsBot("3", "0");
  await game.holds("3 LONG");
  const answer = { result: "0x174876e800" };
  await chain.weather({ troubles: [{ path: "rpc/56", containing: "eth_gasPrice", how: "lies", answer }] });
  const epoch = await game.nextRound();
  await game.holds("Stopped: the network fee has more than doubled");
  expect(await game.tickets(epoch)).toEqual([0, 0]);
});
