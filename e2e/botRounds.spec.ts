import { erc20Abi } from "viem";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import { expect, test } from "./fixtures";
import { Game } from "./game";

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
  for (const epoch of [late, won, drawn]) await expect.poll(() => game.isPaid(epoch)).toBe(true);
  expect(await game.tickets(after)).toEqual([0, 0]);

  const [reward, base] = await game.share(won);
  const balance = { address: VUZ, abi: erc20Abi, functionName: "balanceOf", args: [game.player] } as const;
  expect(await chain.node(56).readContract(balance)).toBe((1000n - 2n * 30n) * TOKEN + (30n * TOKEN * reward) / base);
  // An allowance, four orders and three claims.
  expect(await game.sent()).toBe(8);
});
