/*
 * Checks transfers from planning to signed bytes. Two fixed transfers are compared byte by byte
 * with known results; random wallets are planned, signed and submitted to a simulated ledger,
 * which has to accept them. Further tests cover change that is too small, tokens that need several
 * outputs, the time that a large wallet takes, and the conversion of asset lists. Outputs held by
 * the wallet are built with `entry`, which puts them all at `OWN`.
 */
import { hex } from "@scure/base";
import { beforeAll, expect, test, vi } from "vitest";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { generateMasterKeyFromMnemonic, generatePaymentKey } from "~/keys/derivation/cardano";
import { RULES, slot, startCardano } from "../../../sandbox/cardano";
import { planLargest } from "./largestPayment";
import type { UtxoEntry } from "./outputs";
import { planTransfer } from "./plan";
import { signTx } from "./transaction";
import { ada, assetsToValue, type CardanoAssetAmount, valueToAssets } from "./values";

const OWN = "addr1qy8ac7qqy0vtulyl7wntmsxc6wex80gvcyjy33qffrhm7sh927ysx5sftuw0dlft05dz3c7revpf7jx0xnlcjz3g69mq4afdhv";
const BYRON = "Ae2tdPwUPEZFRbyhz3cpfC2CumGzNkFBN2L42rcUc2yjQpEkxDbkPodpMAi";
const DAEDALUS =
  "DdzFFzCqrhsszHTvbjTmYje5hehGbadkT6WgWbaqCy5XNxNttsPNF13eAjjBHYT7JaLJz2XVxiucam1EvwBRPSTiCrT4TNCBas4hfzic";
const rules = { minFeeA: 44n, minFeeB: 155381n, coinsPerUtxoSize: 4310n, maxTxSize: 16384 };

let key: Uint8Array;
beforeAll(async () => {
  key = generatePaymentKey(await generateMasterKeyFromMnemonic(`${"abandon ".repeat(11)}about`));
});

/**
 * An address that cannot be read becomes empty bytes instead of an error, so a typo in a constant
 * shows up only in later results.
 */
const bytesOf = (address: string) => normalizeToAddress(address)?.address ?? new Uint8Array();
const own = bytesOf(OWN);

const entry = (transactionId: string, index: number, amount: CardanoAssetAmount[]): UtxoEntry => ({
  input: { transactionId, index },
  output: { address: own, amount: assetsToValue(amount) },
});
const lovelace = (quantity: string) => ({ unit: "lovelace", quantity });
const [A, B] = ["aa".repeat(28), "bb".repeat(28)];
/**
 * Deliberately out of order: the signed bytes below have policy A first, and in it the empty name,
 * then 00, then ffff. The unit that is only A is the token with the empty name. Its quantity
 * exceeds 32 bits and so covers the 8-byte integer.
 */
const tokens = [
  { unit: `${B}53414e44`, quantity: "77" },
  { unit: `${A}ffff`, quantity: "5" },
  { unit: `${A}00`, quantity: "6" },
  { unit: A, quantity: "7000000000" },
];

// The amounts must balance. In the first case 10_000_000 - 2_000_000 - 171_925 leaves 7_828_075 as
// change, and the fee is 44 * 376 + 155_381, for 376 bytes. In the second, the 200_000 that remain
// are all fee. Index 300 does not fit into one byte and is written as 19012c.
test.each([
  {
    name: "a payment whose change takes tokens back",
    held: [lovelace("10000000"), ...tokens],
    index: 300,
    outputs: [
      { address: bytesOf(BYRON), amount: ada(2_000_000n) },
      { address: own, amount: assetsToValue([lovelace("7828075"), ...tokens]) },
    ],
    fee: 171_925n,
    id: "0cd170942fd3fb67789f0380c12112ab0e4f28aa034331080fd7656af1aa67ff",
    signed:
      "84a400d9010281825820111111111111111111111111111111111111111111111111111111111111111119012c018282582b82d818582183581cba970ad36654d8dd8f74274b733452ddeab9a62a397746be3c42ccdda0001a9026da5b1a001e8480825839010fdc780023d8be7c9ff3a6bdc0d8d3b263bd0cc12448c40948efbf42e557890352095f1cf6fd2b7d1a28e3c3cb029f48cf34ff890a28d176821a0077726ba2581caaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa3401b00000001a13b860041000642ffff05581cbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbba14453414e44184d021a00029f95031a08588f60a100d90102818258207ea09a34aebb13c9841c71397b1cabfec5ddf950405293dee496cac2f437480a58404b07aac722be413717a773a1774ef366166b3ce00cab18ad677612de92d76ef4532cdfcf8845c7c02f7d5f11d726f9db097eca300815dddcae19974b6b9b0e0af5f6",
  },
  {
    name: "a payment without change",
    held: [lovelace("5200000")],
    index: 0,
    outputs: [{ address: own, amount: ada(5_000_000n) }],
    fee: 200_000n,
    id: "7519bcbb25c80ab55c791272d7186fc907d059ea3415794fec9fe75da642d6e5",
    signed:
      "84a400d90102818258201111111111111111111111111111111111111111111111111111111111111111000181825839010fdc780023d8be7c9ff3a6bdc0d8d3b263bd0cc12448c40948efbf42e557890352095f1cf6fd2b7d1a28e3c3cb029f48cf34ff890a28d1761a004c4b40021a00030d40031a08588f60a100d90102818258207ea09a34aebb13c9841c71397b1cabfec5ddf950405293dee496cac2f437480a5840ef2b72f2f418499a4d1faf15b86082c9949558d738eb95f719b93900d1924801d527194537a320990f659f7de2a520f61ae4d778be5377f71ea83eea601b9902f5f6",
  },
])("$name is written and signed as by the ledger's reference library", ({ held, index, outputs, fee, id, signed }) => {
  const inputs = [entry("11".repeat(32), index, held)];
  const found = signTx({ inputs, outputs, fee, lastSlot: 140_021_600 }, key);
  expect({ id: found.id, signed: hex.encode(found.signed) }).toEqual({ id, signed });
});

test("change that is too little to stand alone goes with the fee, unless more can be spent", () => {
  const plan = { payment: { address: own, amount: ada(5_000_000n) }, own, lastSlot: 1, rules };
  const [small, other] = [
    entry("11".repeat(32), 0, [lovelace("5900000")]),
    entry("22".repeat(32), 0, [lovelace("1000000")]),
  ];
  // The 900_000 left over are less than the 969_750 that an output at this address must hold: 4310
  // * (160 + 65 bytes). No other input is there to help, so all of it becomes the fee.
  expect(planTransfer([small], plan)?.fee).toBe(900_000n);
  // Together 1_900_000 remain, enough for a change output and the fee, so this plan is preferred
  // to the lossy one.
  const both = planTransfer([small, other], plan);
  expect([both?.inputs.length, both?.outputs.length]).toEqual([2, 2]);
  expect(planTransfer([other], plan)).toBeUndefined();
});

/** The same wallets and choices in every run. */
function withoutChance() {
  let state = 1;
  vi.spyOn(Math, "random").mockImplementation(() => {
    // The state stays between 1 and 2_147_483_646, so the result is never 0 or 1, and the product
    // stays below 2 ** 53, where numbers are still exact.
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  });
}

const below = (n: number) => Math.floor(Math.random() * n);

/** From a single output full of foreign tokens to a drawer of small change. */
function someWallet(): CardanoAssetAmount[][] {
  return Array.from({ length: 1 + below(30) }, () => {
    // In about a third of the cases the first draw is 0 and the output holds no tokens; otherwise
    // up to 39. Policies alternate and the name grows with every second token, so no unit occurs
    // twice in one output.
    const others = Array.from({ length: below(3) && below(40) }, (_, at) => ({
      unit: [A, B][at % 2] + "0f".repeat(at >> 1),
      quantity: String(1 + below(2 ** 40)),
    }));
    // As much as an output with so many tokens must hold, and then some.
    return [lovelace(String(1_000_000 + others.length * 200_000 + below(4_000_000))), ...others];
  });
}

test("the ledger takes every transfer that a wallet can afford, and no tokens get lost", () => {
  // Has to run before the first wallet is drawn, or a failing round could not be repeated.
  withoutChance();
  expect(rules.coinsPerUtxoSize.toString()).toBe(RULES.coins_per_utxo_size);
  for (let round = 0; round < 60; round++) {
    const ledger = startCardano();
    const held = someWallet();
    for (const amount of held) ledger.give(OWN, amount);
    // Relies on the ledger listing its entries in the order in which they were given.
    const utxos = ledger.entries.map(({ hash }, at) => entry(hash, 0, held[at] ?? []));

    const to = [BYRON, DAEDALUS, OWN][round % 3] as string;
    const plan = (coin: bigint) => ({
      payment: { address: bytesOf(to), amount: ada(coin) },
      own,
      lastSlot: slot() + 1000,
      rules,
    });
    // Zero when not even the smallest set of inputs can pay anything.
    const most = planLargest(utxos, { ...plan(0n), receiver: bytesOf(to) })?.outputs[0]?.amount.coin ?? 0n;
    // The exact limit, an amount up to 1.5 ADA below it, and one that may lie beyond it.
    const amounts = [most, most - BigInt(below(1_500_000)), 1_100_000n + BigInt(below(Number(most)))];
    const coin = amounts[below(3)] as bigint;
    const transfer = planTransfer(utxos, plan(coin));
    const isAffordable = coin <= most && coin >= 1_100_000n;
    // Smaller amounts are left open, since the least ADA depends on the length of the address: for
    // `OWN` it is 969_750. Whatever is planned for them is still submitted.
    if (coin > 1_100_000n) expect(Boolean(transfer), `${coin} of ${most}`).toBe(isAffordable);
    if (transfer) ledger.submit(signTx(transfer, key).signed);
  }
});

test("more tokens than one output may hold come back in several", () => {
  const ledger = startCardano();
  // Each token has a policy of its own and takes 74 bytes: 30 for the policy, 34 for the name, 9
  // for the quantity and 1 for the count of names. So 67 fit into a value of 5000 bytes, and 150
  // need three outputs.
  const many = Array.from({ length: 150 }, (_, at) => ({
    unit: at.toString(16).padStart(56, "0") + "ee".repeat(32),
    quantity: "9000000000",
  }));
  const amounts = [many.slice(0, 60), many.slice(60, 120), many.slice(120)].map((one) => [
    lovelace("60000000"),
    ...one,
  ]);
  for (const amount of amounts) ledger.give(OWN, amount);
  const utxos = ledger.entries.map(({ hash }, at) => entry(hash, 0, amounts[at] ?? []));
  // Two inputs hold 120 ADA and could pay this, but the remaining 10 would not do for their
  // tokens: even 90 of them need more than 28. So all three are spent, and the payment makes the
  // fourth output.
  const payment = { address: own, amount: ada(110_000_000n) };
  const transfer = planTransfer(utxos, { payment, own, lastSlot: slot() + 1000, rules });
  expect(transfer?.outputs.length).toBe(4);
  ledger.submit(signTx(transfer as NonNullable<typeof transfer>, key).signed);
});

test("a wallet with 100 outputs of 20 tokens each holds nobody up", () => {
  // Numbered across the whole wallet, so that all 2000 units differ: the output at 3 holds 60 to
  // 79.
  const held = (at: number) =>
    Array.from({ length: 20 }, (_, token) => ({
      unit: (20 * at + token).toString(16).padStart(60, "0"),
      quantity: "9",
    }));
  const utxos = Array.from({ length: 100 }, (_, at) => entry("11".repeat(32), at, [lovelace("5000000"), ...held(at)]));
  const plan = { own, lastSlot: 1, rules };
  // Starts after the wallet is built, so that only the planning is timed: one largest payment and
  // three ordinary ones.
  const begin = performance.now();
  const most = planLargest(utxos, { ...plan, receiver: own })?.outputs[0]?.amount.coin ?? 0n;
  const pay = (coin: bigint) => planTransfer(utxos, { ...plan, payment: { address: own, amount: ada(coin) } });
  // More of its tokens than so do not fit into one transfer.
  expect([pay(most - 1_000_000n) !== undefined, pay(2n * most), pay(10n * most)]).toEqual([true, undefined, undefined]);
  // With everything encoded anew for each further output it would be 40 seconds, and more on a busy machine.
  expect(performance.now() - begin).toBeLessThan(20_000);
});

test("amounts are read and written as the ledger's REST interface has them", () => {
  const policy = "7eae28af2208be856f7a119668ae52a49b73725e326dc16579dcc373";
  // The named token comes before the bare policy here, but after it in the result: reading and
  // writing also sorts.
  const amount = [lovelace("5"), { unit: `${policy}504154415445`, quantity: "2" }, { unit: policy, quantity: "1" }];
  expect(valueToAssets(assetsToValue(amount))).toEqual([
    lovelace("5"),
    { unit: policy, quantity: "1", policy, name: "", fingerprint: "asset1rjklcrnsdzqp65wjgrg55sy9723kw09mlgvlc3" },
    {
      unit: `${policy}504154415445`,
      quantity: "2",
      policy,
      name: "PATATE",
      fingerprint: "asset13n25uv0yaf5kus35fm2k86cqy60z58d9xmde92",
    },
  ]);
  // An empty list comes back as zero lovelace, not as an empty list.
  expect(valueToAssets(assetsToValue([]))).toEqual([lovelace("0")]);
});
