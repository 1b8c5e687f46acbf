/*
 * Rebuilds three recorded Polkadot transactions and compares them byte for byte. Each case cuts
 * the signature out of the recording, verifies it against the bytes to sign, then seals the call
 * with it and compares the result and its hash. Nothing is signed here, so no secret key is
 * needed.
 */
import { hex } from "@scure/base";
import { verify } from "@scure/sr25519";
import { expect, test } from "vitest";
import { polkadotMetadata } from "../../../sandbox/substrate/metadata";
import { hashOf, prepareExtrinsic } from "./extrinsic";
import { bytesOf, Runtime } from "./runtime";

/**
 * Both versions are signed but not sent, so changing either breaks the signature check alone.
 */
const polkadot = new Runtime(polkadotMetadata(), { specVersion: 1002005, transactionVersion: 26 });
const genesisHash = "0x91b171bb158e2d3848fa23a9f1c25182fb8e20313b2c1eb49219da7a70ce90c3";
const publicKey = hex.decode("7c0f469d3bd340bae718203fa30ca071a5e37c751e891dbded837b213d45d91d");
const friend = "13KVd4f2a4S5pLp4gTTFezyXdPWx27vQ9vS6xBXJ9yWVd7xo";

const pay = (planck: bigint) => polkadot.transfer(friend, planck);

// Recorded from @polkadot/types 16.5.6, the chain's own reference. Signatures differ each time, so this one's are taken over.
test.each([
  {
    name: "a payment",
    call: pay(15_000_000_000n),
    nonce: 70,
    height: 23456789,
    recorded:
      "490284007c0f469d3bd340bae718203fa30ca071a5e37c751e891dbded837b213d45d91d01187cd861c46fad8c4154dc3f4068ece7c121fba6c6055939eaf4692a19b3d37bc3a04577ef2814f8a7e9f8ad0c3ebf980a569b4745a8a50a079e249f692d908555011901000005030066933bd1f37070ef87bd1198af3dacceb095237f803f3d32b173e6b425ed79720700d6117e03",
    hash: "0x4ca7081298576a6cb310c2d62a2c44f734b660930791387a83252db3c0d499f5",
  },
  {
    name: "an account's fourth transaction",
    call: pay(1n),
    nonce: 3,
    height: 64,
    recorded:
      "310284007c0f469d3bd340bae718203fa30ca071a5e37c751e891dbded837b213d45d91d0176c716b3ee9963aa8adeb5575d89b9a82617a0c128cc535604f735627270677a326e2e73ecd8f610cb1e7523d13662d76886a594ba8070234dd69577487d5d8d05000c000005030066933bd1f37070ef87bd1198af3dacceb095237f803f3d32b173e6b425ed797204",
    hash: "0x1691003d15c969d241a93fa9c2ca626f9b67bf326ff36efc47bd1ad022f3a34e",
  },
  {
    name: "a payload of more than 256 bytes",
    call: polkadot.call("System", "remark", bytesOf(`0x${"ab".repeat(230)}`)),
    nonce: 0,
    height: 1000,
    recorded: `490584007c0f469d3bd340bae718203fa30ca071a5e37c751e891dbded837b213d45d91d01cea16fe4317a4fc44e9cff820c8bc11298532542812eb6f3796a38b43fe68022634f3b79b7d743a7e73c970c040c2a3f38781156b3d14f40313810b499f82d8f850200000000009903${"ab".repeat(230)}`,
    hash: "0x5427bade070f681c053fafd8411a692eedbd5a0f50a32069585a0ebf9c643d54",
  },
])("$name is written and signed as the reference does it", ({ call, nonce, height, recorded, hash }) => {
  // The height sets the era: 23456789 % 64 is 21, and 21 << 4 | 5 is 0x155, written as 5501. The
  // hash is only signed, so the recorded bytes do not show it.
  const birth = { height, hash: `0x${"5c".repeat(32)}` };
  const { toSign, seal } = prepareExtrinsic(polkadot, call, { nonce, genesisHash, birth });
  // Skips 37 bytes: 2 of compact length, 1 of version, 1 of address kind, 32 of key, 1 of
  // signature kind. The length takes 2 bytes only for bodies of 64 to 16383 bytes.
  const signature = hex.decode(recorded).slice(37, 101);
  expect(verify(toSign, signature, publicKey)).toBe(true);
  const sealed = seal(publicKey, signature);
  expect(hex.encode(sealed)).toBe(recorded);
  expect(hashOf(sealed)).toBe(hash);
});
