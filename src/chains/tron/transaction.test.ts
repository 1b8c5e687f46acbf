/*
 * Runs a transfer of coins and a transfer of a token through `checkTransaction` and
 * `signTransaction`, comparing the results with fixed bytes, ids and signatures. Each payment is
 * first accepted with its own order, then refused once the order or the bytes differ. The bytes,
 * the order and the id belong together: changing one of them in the table means replacing the
 * others as well.
 */
import { expect, test } from "vitest";
import { checkTransaction, signTransaction, type TransferOrder } from "./transaction";

/**
 * The expected signatures hold for this key only, and only while signing is deterministic; a
 * random nonce would change them on each run.
 */
const key = "0c1e0a2f5ec0d0e5a8d3c5b2f1a9876543210fedcba9876543210fedcba98765";
const owner = "TLot7SK5zV9J4p48khwyDF1D17tgXd3ahF";
const to = "TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH";
const USDT = "TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t";

// Built and signed with the library that the chain's own makers publish.
const payments = [
  {
    name: "coins",
    order: { owner, to, amount: 1_500_000n },
    built: {
      txID: "772baeb722190f692eb90be4be7e02682488d714b74bd863f9903d4c1a2e5692",
      raw_data_hex:
        "0a028a5b2208001122334455667740e08c87a1f7325a67080112630a2d747970652e676f6f676c65617069732e636f6d2f70726f746f636f6c2e5472616e73666572436f6e747261637412320a154176e5df11954d5742f60255b9ae500d2e3351c066121541c8599111f29c1e1e061265b4af93ea1f274ad78a18e0c65b7080b883a1f732",
    },
    signature:
      "f312fb91556d1e1eea733f310106b81cefcd4b74eb26d91f4f17e07c948805592a8d91d6d077d6aad06b6a6dea3894d6a07761414658c5302882cc9290c267701b",
  },
  {
    name: "tokens",
    order: { owner, to, amount: 2_250_000n, token: USDT, feeLimit: 200_000_000n },
    built: {
      txID: "45b362b4d348b6612027e7272a9a8914d2981f0012ee8eeed13bf39193b1a950",
      raw_data_hex:
        "0a028a5b2208001122334455667740e08c87a1f7325aae01081f12a9010a31747970652e676f6f676c65617069732e636f6d2f70726f746f636f6c2e54726967676572536d617274436f6e747261637412740a154176e5df11954d5742f60255b9ae500d2e3351c066121541a614f803b6fd780986a42c78ec9c7f77e6ded13c2244a9059cbb000000000000000000000000c8599111f29c1e1e061265b4af93ea1f274ad78a00000000000000000000000000000000000000000000000000000000002255107080b883a1f73290018084af5f",
    },
    signature:
      "a014a73beabfb7f6b631f06c249654410e4df18e1d1133100f820e589d571dd45ae4523da0a409af977da6f54da8172153b49ae5083b0bfbc69bd733ac5ed3981c",
  },
] as const;

test.each(payments)(
  "a payment in $name is signed as it was ordered, and in no other way",
  ({ order, built, signature }) => {
    // The result is field 8, the expiry in milliseconds, which a caller needs to tell when an
    // unsent payment can no longer arrive.
    expect(checkTransaction(built, order)).toBe(1_750_000_060_000);
    // The last byte is 27 plus the recovery bit: the coins' signature ends in 1b (27 + 0), the
    // tokens' in 1c (27 + 1).
    expect(signTransaction(built.txID, key)).toBe(signature);

    // One part of the order changes at a time. For coins, `token` moves the check to the branch
    // for contract type 31, and `feeLimit: 1n` fails because a missing field 18 counts as 0n.
    const others: Partial<TransferOrder>[] = [
      { owner: to },
      { to: owner },
      { amount: order.amount + 1n },
      { token: owner },
      { feeLimit: 1n },
    ];
    // The second argument of `expect` names the changed part, since otherwise a failure in this
    // loop would not tell which order was accepted.
    for (const other of others)
      expect(() => checkTransaction(built, { ...order, ...other }), String(Object.keys(other))).toThrow();
    // Every byte counts, and so does everything that stands behind them.
    for (const raw of [
      `${built.raw_data_hex}5200`,
      built.raw_data_hex.slice(0, -2),
      "",
      built.raw_data_hex.replace("5a", "52"),
    ])
      expect(() => checkTransaction({ ...built, raw_data_hex: raw }, order)).toThrow();
  },
);
