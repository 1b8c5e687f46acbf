import { expect, test } from "vitest";
import { AppImages } from "./appImages";

// Anyone can deploy a token under any name, and its name is looked up here.
test.each(["constructor", "toString", "__proto__", "hasOwnProperty"])("a coin called %j has no logo", (name) =>
  expect([AppImages.crypto[name], AppImages.chain[name]]).toEqual([undefined, undefined]),
);

test("chains are found by the wallet's own numbers, the VYN chain's 0 among them", () => {
  const { chain, crypto } = AppImages;
  expect([chain[-2], chain[0], chain[97], chain[5]]).toEqual([crypto.sol, crypto.vyn, crypto.bnb, undefined]);
});
