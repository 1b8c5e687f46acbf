/*
 * Checks how the resolver rewrites IPFS and Arweave addresses and fills in the token's id.
 */
import { expect, test } from "vitest";
import { buildConfig } from "~/platform/config";
import { nftUriResolver } from "./nftUri";

test("an NFT's URI goes through a gateway, with the token's id in hexadecimal", () => {
  // 26 is 1a in hexadecimal, so 62 zeros fill it up to 64 digits.
  expect(nftUriResolver("ipfs://cid/{id}.json", "26")).toBe(`${buildConfig.IPFS_GATEWAY}cid/${"0".repeat(62)}1a.json`);
  expect(nftUriResolver("ar://tx/{id}", "x")).toBe(`${buildConfig.ARWEAVE_GATEWAY}tx/{id}`);
  expect([nftUriResolver("https://a.example/1", 1), nftUriResolver(undefined)]).toEqual(["https://a.example/1", ""]);
});
