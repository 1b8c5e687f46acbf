import { expect, test } from "./fixtures";
import { Game, isPayment } from "./game";

// All of them turn the clock of the coin's game. The token's game, with a clock of its own, is played elsewhere.
test.describe.configure({ mode: "default" });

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
