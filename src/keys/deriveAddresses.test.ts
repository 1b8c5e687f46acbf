/*
 * Pins address derivation to fixed, known results, so that a change which would lead users to
 * other addresses fails here. Whole address sets are compared first, then each chain family's own
 * service is held against `deriveAddresses` with a phrase, both kinds of seed and an invalid text.
 * The rest covers the raw keys of a phrase and the Cardano key tree from root to address.
 */
import { bech32, hex } from "@scure/base";
import { expect, test } from "vitest";
import { IAppWalletCardano } from "~/chains/cardano/wallet";
import { IAppWalletPolkadot } from "~/chains/polkadot/wallet";
import { IAppWalletSolana } from "~/chains/solana/wallet";
import { IAppWalletTron } from "~/chains/tron/wallet";
import { IAppWalletVYN } from "~/chains/vyn/wallet";
import {
  generateMasterKeyFromBench32,
  generateMasterKeyFromMnemonic,
  generatePaymentKey,
  getAddressesFromMnemonic,
} from "./derivation/cardano";
import { deriveAddresses } from "./deriveAddresses";
import { walletKeys } from "./walletRecord";

const ABANDON = `${"abandon ".repeat(11)}about`;
const SUBSTRATE_DEV = "bottom drive obey lake curtain smoke basket hold race lonely fit walk";
const ICARUS = "eight country switch draw meat scout mystery blade tip drift useless good keep usage title";

// Known from BIP-39, Tron, Substrate and CIP-3; every line was also computed with each family's own libraries.
test.each([
  {
    phrase: ABANDON,
    network: "mainet" as const,
    address: "0x9858EfFD232B4033E47d90003D41EC34EcaEda94",
    addressVYN: "nhzaX31UfMnpXKrtk9VrHtQfESpmGBEpshQnQTTzZdjDLjJba",
    addressSolana: "GjJyeC1r2RgkuoCWMyPYkCWSGSGLcz266EaAkLA27AhL",
    addressCardano:
      "addr1qy8ac7qqy0vtulyl7wntmsxc6wex80gvcyjy33qffrhm7sh927ysx5sftuw0dlft05dz3c7revpf7jx0xnlcjz3g69mq4afdhv",
    addressTron: "TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH",
    addressPolkadot: "13KVd4f2a4S5pLp4gTTFezyXdPWx27vQ9vS6xBXJ9yWVd7xo",
  },
  {
    phrase: SUBSTRATE_DEV,
    network: "testnet" as const,
    address: "0xf24FF3a9CF04c71Dbc94D0b566f7A27B94566cac",
    addressVYN: "nvkdSvEnw6ZCGHhFSskHisEJKdZxHRXCQk1ftXv8LPWr29Dxe",
    addressSolana: "7ihvPSp8i2dEoPPVGKyqXZivcvru8wR7CvoR8h1kPuds",
    addressCardano:
      "addr_test1qqpsu2hs3uk87jvrtrm4jnq0vgs76xmqyujhfnwxfuhxsrhhamf3kwu6prlafc45cfmec7x4mxkrgpqq3xvsd8nxut5sf0g020",
    addressTron: "TNYzMBcC4Um2E1HwkgLizhj3xmgd7sGJ8j",
    addressPolkadot: "5DfhGyQdFobKM8NsWvEeAKk5EQQgYe9AydgJ7rMB6E1EqRzV",
  },
])("$phrase has its known addresses on $network", async ({ phrase, network, ...addresses }) => {
  // `toEqual` on the rest of the row means that an address missing from the table, or an extra
  // one, fails too. The network shows in the prefixes: format 0 gives the Polkadot address that
  // starts with 1, format 42 the one that starts with 5.
  expect(await deriveAddresses(phrase, network)).toEqual(addresses);
});

test("each family's service derives an address from a phrase or a seed, and from nothing else", async () => {
  const { seed, seedVYN } = await walletKeys.getPrivateKeyAndSeedFromMnemonic(ABANDON);
  const known = await deriveAddresses(ABANDON, "mainet");
  // Each service gets the same text, whatever kind its method name mentions. Solana, Tron and
  // Polkadot answer an unusable text with "", while VYN and Cardano reject; the `catch` turns that
  // into a value which can be compared.
  const derive = async (text: string) => ({
    addressSolana: await new IAppWalletSolana("mainet").getAddressFromSeed(text),
    addressTron: await new IAppWalletTron("mainet").getAddressFromMnemonic(text),
    addressPolkadot: await new IAppWalletPolkadot("mainet").getAddressFromSeedOrMnemonic(text),
    addressVYN: await new IAppWalletVYN("mainet").getAddressFromSeedOrMnemonic(text).catch(() => "refused"),
    addressCardano: await new IAppWalletCardano("mainet").getAddressFromMnemonic(text).catch(() => "refused"),
  });
  const none = {
    addressSolana: "",
    addressTron: "",
    addressPolkadot: "",
    addressVYN: "refused",
    addressCardano: "refused",
  };
  // The fallback satisfies the type only: if `deriveAddresses` gave nothing, the next line would
  // fail.
  const { addressSolana, addressTron, addressPolkadot, addressVYN } = known ?? none;
  // `known` also holds the EVM `address`, which `derive` does not return, hence the looser match.
  expect(known).toMatchObject(await derive(ABANDON));
  // The BIP-39 seed leads to Solana and Tron alone. Substrate secrets come from the phrase's
  // entropy, and so does the Cardano root, so neither can be reached from it.
  expect(await derive(seed)).toEqual({ ...none, addressSolana, addressTron });
  // `seedVYN` is the shared Substrate secret, which is why it opens Polkadot and VYN but nothing
  // else.
  expect(await derive(seedVYN)).toEqual({ ...none, addressPolkadot, addressVYN });
  expect(await derive("abandon abandon")).toEqual(none);
});

test("a phrase yields the key and both seeds, anything else three empty texts", async () => {
  expect(await walletKeys.getPrivateKeyAndSeedFromMnemonic(ABANDON)).toEqual({
    privateKey: "0x117e13ce84f3e1bd644f621f87f6b4bff11321978daa4f8d7bc38765c2f93acc",
    seed: "5eb00bbddcf069084889a8ab9155568165f5c453ccb85e70811aaed6f6da5fc19a5ac40b389cd370d086206dec8aa6c43daea6690f20ad3d8d48b2d2ce9e38e4",
    seedVYN: "0x4ed8d4b17698ddeaa1f1559f152f87b5d472f725ca86d341bd0276f1b61197e2",
  });
  const none = { privateKey: "", seed: "", seedVYN: "" };
  // `trim` removes the space that `repeat` leaves at the end, so the phrase is refused for its
  // checksum and not for its spacing.
  expect(await walletKeys.getPrivateKeyAndSeedFromMnemonic("abandon ".repeat(12).trim())).toEqual(none);
});

test("Cardano keys follow CIP-3 and CIP-1852", async () => {
  const root = await generateMasterKeyFromMnemonic(ICARUS);
  // The root is 96 bytes, hence 192 digits. Its clamped bits can be seen: the first byte, c0, has
  // its low three bits clear, and byte 31, 45, begins with the bits 010.
  expect(hex.encode(root)).toBe(
    "c065afd2832cd8b087c4d9ab7011f481ee1e0721e78ea5dd609f3ab3f156d245d176bd8fd4ec60b4731c3918a2a72a0226c0cd119ec35b47e4d55884667f552a23f7fdcd4a10c6cd2c7393ac61d877873e248f417634aa3d812af327ffe9d620",
  );
  // `false` lifts bech32's limit of 90 characters, as 96 bytes alone need 154.
  const write = (prefix: string) => bech32.encode(prefix, bech32.toWords(root), false);
  expect(generateMasterKeyFromBench32(write("root_xsk"))).toEqual(root);
  // An account's key is as long, and would lead to other addresses.
  expect(() => generateMasterKeyFromBench32(write("acct_xsk"))).toThrow("Not a root key");
  // This is the key at m/1852'/1815'/0'/0/0, again as scalar, signing half and chain code, not an
  // ordinary ed25519 secret.
  expect(hex.encode(generatePaymentKey(root))).toBe(
    "00df3ecf0e02979dd9ee569d09412c1f370f476054aaa1ef3cf5a08c0557d245a6ad0fe81ab55e36178f5866dc8f83cf57239fdeee35c737ef887964aae205002b2dd0a9b83141f6650c40abec9ed52ecaa6a567825cb2c7a14b9452bca0c020",
  );
  // The stake hash comes from branch 2 of the account and the payment hash from branch 0. The
  // reward address contains only the former, after the header byte e1 for the main network.
  expect(await getAddressesFromMnemonic(ICARUS, "mainet")).toMatchObject({
    rewardAddress: "stake1ux2436tfe25727kul3qtnyr7k72rvw6ep7h59ll53suwhzq05v5j9",
    paymentKeyHash: "19e07fbcc7577359d6c51f1e49cf1b0bf4c943b48ba4e4905a8702e4",
    stakeKeyHash: "9558e969caa9e57adcfc40b9907eb794363b590faf42fff48c38eb88",
  });
});
