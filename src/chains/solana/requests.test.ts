/*
 * Checks how a page's request becomes signed bytes, and how such bytes are told from text. A fixed
 * request goes through deserialiseTransaction, sign and serialize and must match the recorded
 * bytes; broken variants of it must throw. The last cases give isTransactionMessage plain texts,
 * which must not parse as a message.
 */
import { sha256 } from "@noble/hashes/sha2.js";
import { base58, base64 } from "@scure/base";
import { expect, test } from "vitest";
import { ed25519 } from "~/keys/curves";
import { deserialiseTransaction, type TransactionRequest } from "./requests";
import { isTransactionMessage, serialize, sign } from "./transaction";

/**
 * A fixed secret makes the Ed25519 signature the same at each run, so the whole transaction can be
 * compared.
 */
const secret = sha256(new TextEncoder().encode("Sandy"));
const sandy = base58.encode(ed25519.getPublicKey(secret));
const [friend, notary] = [
  "AmpfjJ65EdjzoVAMrP6s5p1RACDzxkctLkgtAZLR9Eyr",
  "2YnyhTjSrhoa8BGAGWp9BsbVLp85LXQyf1xznrdJBsyV",
];
const program = "Eutyt8ETuT9Zsjj8z6hxdwnzaoQadgMzANr25t3DyMk3";

const use = (pubkey: string, isSigner = false, isWritable = false) => ({ pubkey, isSigner, isWritable });

/** A payment and a call that a notary has signed already. */
const request: TransactionRequest = {
  feePayer: sandy,
  recentBlockhash: program,
  instructions: [
    {
      programId: "11111111111111111111111111111111",
      data: "3Bxs4h24hBtQy9rw",
      keys: [use(sandy, true, true), use(friend, false, true)],
    },
    {
      programId: program,
      data: [1, 2, 3],
      keys: [use(notary, true), use(friend), use("SysvarRent111111111111111111111111111111111")],
    },
  ],
  partialSignatures: [
    {
      pubkey: notary,
      signature: "3REaECqBmBYQJsSBAC9iPmJtkiZnYiJdLM8h7nGuihxE4NLJRTNpWYCpsz1bR23nEWeyrRWV4s5Gudiwj12L1PK8",
    },
  ],
};

/** What the reference library makes of it. */
const recorded =
  "ApTdBR/WqRAIBSS/GGc4OEks9ctXc6ixB9jaWZBEa/RPeTZw1wblrR3uQIGP3KNxG63PwYeGo7WDMgsXNXHUJgR47rfG43GwDJBqlsVgeCT+XUrwa8jkrM3cl9PVFy95dHPx/HUxujugaZ3tMOT2+sSRG5ccgdzITXEIp4bIVEwDAgEDBtAgdWioBsvcdyS47aP/z8kPl7/WQMDC52+BiYqvkWIgFwCt0drkDCN5kT2EHV4v/SpWmA9Zx5LkaJFbw5M8lbSRNKLStm80/+BX5nv1kaNmnXuRQh2ee9DReWQvAXIA1QAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAzrToKlgW2v++SRBG40a+pPkkmI1GGLE4Y+9irIAlQRAGp9UXGSxcUSGMyUw9SvF/WNruCJuh/UTj29mKAAAAAM606CpYFtr/vkkQRuNGvqT5JJiNRhixOGPvYqyAJUEQAgMCAAIMAgAAAPAdHwAAAAAABAMBAgUDAQID";

test("a page's transaction is signed as the page has put it together", () => {
  const transaction = deserialiseTransaction(request);
  expect(base64.encode(serialize(sign(transaction, sandy, secret)))).toBe(recorded);
  expect(isTransactionMessage(transaction.message)).toBe(true);
});

test("what nobody can read is refused", () => {
  const [payment] = request.instructions;
  // Each part spoils one thing in a valid request: a blockhash of one byte, characters outside
  // base 58, a signature of 4 bytes instead of 64, and a signature for an account that does not
  // sign.
  const broken: Partial<TransactionRequest>[] = [
    { recentBlockhash: "1" },
    { instructions: [{ ...payment, programId: "0OIl", keys: [] }] },
    { partialSignatures: [{ pubkey: notary, signature: "1111" }] },
    { partialSignatures: [{ pubkey: program, signature: request.partialSignatures[0]?.signature ?? "" }] },
  ];
  for (const part of broken) expect(() => deserialiseTransaction({ ...request, ...part })).toThrow();
});

// The long text has 1081 bytes, under the limit of 1232, so the parser itself must refuse it: its
// fourth byte, "n", promises 110 accounts of 32 bytes.
test.each(["", "Sign in to example.org", `\n${"Long terms. ".repeat(90)}`, "ký tên"])(
  "a text is no transaction: %s",
  (text) => {
    expect(isTransactionMessage(new TextEncoder().encode(text))).toBe(false);
  },
);
