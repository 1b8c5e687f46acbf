import type { Hex } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { abiERC1155 } from "~/core/abis";
import { testDevice } from "~/platform/testDevice";
import { endRun } from "~/platform/testing/keyval";
import type { NFTRecord } from "~/store/nft/state";
import type { createTestStore } from "~/store/testStore";
import type { WalletInfo } from "~/store/wallet/state";
import { collections } from "../../../sandbox/collectibles";
import type { IAppNftEvm } from "./nft";
import { anyFee, anything } from "./testWorld";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));

const world = await vi.hoisted(async () => (await import("./testWorld")).openWorld());
afterAll(world.stop);
afterEach(async () => {
  await world.resumeBlocks(1);
  await world.weather();
});

const PASSES = collections.find(({ name }) => name === "Beach Passes")?.address ?? "0x";
const CASTLES = collections.find(({ name }) => name === "Sand Castles")?.address ?? "0x";
const newFriend = () => privateKeyToAddress(generatePrivateKey());

let info: WalletInfo;
let nfts: IAppNftEvm;
let app: Awaited<ReturnType<typeof createTestStore>>;
let castle: NFTRecord;
let pass: NFTRecord;

async function openApp(stored?: NFTRecord[]) {
  const [{ createTestStore }, { IAppWallet }, { IAppNftEvm }, { fetchNFTsSuccess }] = await Promise.all([
    import("~/store/testStore"),
    import("./wallet"),
    import("./nft"),
    import("~/store/nft/actions"),
  ]);
  app = await createTestStore({ state: { wallet: { info, listWallet: [info] } } });
  const wallet = new IAppWallet("mainet");
  wallet.initProviders();
  await wallet.connectProviderNetwork(info);
  nfts = new IAppNftEvm(wallet);
  await wallet.readBalances(1, []);
  [castle, pass] = (stored ?? (await nfts.fetchNFTs(1, info.address))) as [NFTRecord, NFTRecord];
  app.store.dispatch(fetchNFTsSuccess(info.address, [castle, pass]));
}

beforeEach(async () => {
  info = await world.newWallet();
  await openApp();
});

const listed = () => {
  const { nftIds, nfts: records } = app.store.getState().nft;
  return (nftIds[info.address] ?? []).map((id) => `${records[id]?.name} x${records[id]?.quantity}`);
};
const holds = async (nft: NFTRecord, account: string) => nfts.isNFTOwnerByWallet(nft.chainId, nft, account);

test("finds pieces and editions, wherever they are described, and brings in one that nobody lists", async () => {
  expect(castle).toMatchObject({
    id: `1_${CASTLES}_${castle.tokenId}`,
    name: `Sand Castle #${castle.tokenId}`,
    collectionName: "Sand Castles",
    symbol: "CASTLE",
    mediaUri: expect.stringMatching(/^http.*ipfs\/castles\/\d+\.svg$/),
    quantity: "1",
    standard: "ERC721",
  });
  expect(pass).toMatchObject({
    name: "Beach Pass #1",
    collectionName: "Beach Pass",
    quantity: "5",
    standard: "ERC1155",
  });

  await nfts.walletInApp.readBalances(56, []);
  const [tide] = (await nfts.fetchNFTs(56, info.address)) ?? [];
  expect(tide).toMatchObject({
    name: "Tide Mark",
    metadataUri: "",
    mediaUri: expect.stringMatching(/^data:image.*%23/),
  });
  expect(await nfts.fetchNFT(1, PASSES.toLowerCase(), "1")).toEqual({ nft: pass, error: null });
  expect(await nfts.fetchNFT(1, CASTLES, "999999")).toEqual({ nft: null, error: "not_found" });
  expect(await nfts.fetchNFT(1, PASSES, "2")).toEqual({ nft: null, error: "not_owner" });
  expect(await nfts.fetchNFTs(5, info.address)).toEqual([]);
});

test("tells of an NFT by its contract and its document, and puts a title where they say nothing", async () => {
  const { tokenId = "" } = castle;
  const { tokenUri, standard } = await nfts.getTokenUriAndStandard(1, CASTLES, tokenId);
  const source = { chainId: 1, contractAddress: CASTLES, tokenId, tokenUri };
  const collection = { collectionName: "Sand Castles", nftSymbol: "CASTLE", nftDecimals: 0 };
  expect(standard).toBe("ERC721");
  expect(await nfts.getERC721Information(source)).toMatchObject({ ...collection, nftImageUrl: castle.mediaUri });
  const bare = { ...source, tokenUri: "data:application/json,{}" };
  const titled = { nftName: `Sand Castles #${tokenId}`, nftDescription: `Sand Castles #${tokenId}` };
  expect(await nfts.getERC721Information(bare)).toMatchObject({ ...collection, ...titled });
  expect(await nfts.getERC721Information({ ...source, tokenUri: "" })).toMatchObject({ ...collection, nftName: "" });
  expect(await nfts.getERC721Information({ ...source, chainId: 999 })).toBeNull();

  const pack = { tokenId: "7", tokenUri: 'data:application/json,{"name":"Sword #12","decimals":2}' };
  expect(await nfts.getERC1155Information(pack)).toEqual({
    collectionName: "Sword",
    nftSymbol: "",
    nftName: "Sword #12",
    nftDescription: "#7",
    nftImageUrl: "",
    nftDecimals: 2,
  });
  expect(await nfts.getTokenUriAndStandard(1, CASTLES, "999999")).toEqual({ tokenUri: "", standard: null });
  expect([await nfts.isNFTOwner(1, "ERC1155", PASSES, "1"), await nfts.isNFTOwner(1, "ERC1155", PASSES, "2")]).toEqual([
    true,
    false,
  ]);
});

test("a contract whose name nobody can read moves the chain to no other node", async () => {
  // The name as 32 bytes in place of a text, as some of the first tokens have it.
  const old = newFriend();
  await world.node(1, "anvil_setCode", old, `0x7f${"4d".padEnd(64, "0")}60005260206000f3`);
  const node = nfts.walletInApp.providers[1];
  const none = { name: "", symbol: "" };
  expect([await nfts.nameCollection(1, old), await nfts.nameCollection(1, newFriend())]).toEqual([none, none]);
  expect(nfts.walletInApp.providers[1]).toBe(node);
});

test("a list's amounts are told in whole pieces, and what is no NFT is left out", async () => {
  const item = { token_address: PASSES.toLowerCase(), token_id: "7", contract_type: "ERC1155" };
  const parsed = await nfts.parseNFTs(1, [
    { ...item, amount: "150", metadata: '{"decimals":2}' },
    { ...item, metadata: "{" },
    { ...item, contract_type: "ERC20" },
    { ...item, token_address: "0x12" },
    { ...item, token_id: "seven" },
  ]);
  expect(parsed.map(({ id, name, quantity }) => [id, name, quantity])).toEqual([
    [`1_${PASSES}_7`, "#7", "1.5"],
    [`1_${PASSES}_7`, "#7", "1"],
  ]);
});

test("only the chain's own word makes an NFT somebody else's", async () => {
  const friend = newFriend();
  expect([await holds(castle, info.address), await holds(castle, friend), await holds(pass, friend)]).toEqual([
    true,
    false,
    false,
  ]);
  for (const how of ["down", "wrong"] as const) {
    await world.weather({ path: "rpc/1", how });
    expect(await holds(castle, friend)).toBeUndefined();
    expect(await nfts.getERC1155Balance(pass, info.address)).toBeUndefined();
    expect(await nfts.fetchNFT(1, CASTLES, `${castle.tokenId}`)).toEqual({ nft: null, error: "not_found" });
    expect(await nfts.sendNFT(castle, friend, "1", anyFee(info.address))).toBeNull();
  }
  // What a busy node says, in the words and with the code that clients take for a contract's.
  const busy = { error: { code: -32603, message: "Internal error: too many requests" } };
  await world.weather({ path: "rpc/1", containing: "eth_call", how: "lies", answer: busy });
  expect(await holds(castle, friend)).toBeUndefined();
  // A node that is behind the others has not heard of a piece that has just arrived.
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  expect(await holds(castle, info.address)).not.toBe(false);
});

test("a piece and some units arrive; what is sent leaves the list at once, the rest stays", async () => {
  const friend = newFriend();
  const hashes = [
    await nfts.sendNFT(castle, friend, "1", anyFee(info.address)),
    await nfts.sendNFT(pass, friend, "2", anyFee(info.address)),
  ];
  expect(hashes).toEqual([
    { transactionHash: expect.stringMatching(/^0x/) },
    { transactionHash: expect.stringMatching(/^0x/) },
  ]);
  expect(listed()).toEqual(["Beach Pass #1 x3"]);
  const { journal } = await import("~/store/journal");
  await vi.waitFor(async () => expect(await journal.all("nft")).toEqual([]));
  expect(listed()).toEqual(["Beach Pass #1 x3"]);
  expect([await holds(castle, friend), await nfts.getERC1155Balance(pass, friend)]).toEqual([true, "2"]);

  // A node that has not heard of the transfers brings nothing back, whether it is one or all of them.
  const own = async () => [await holds(castle, info.address), await nfts.getERC1155Balance(pass, info.address)];
  await world.weather({ path: "rpc/1", how: "late" });
  expect(await own()).toEqual([undefined, undefined]);
  await world.weather({ path: "rpc/1", alone: true, how: "late" });
  expect(await own()).toEqual([false, "3"]);
  await world.weather();
  expect(await nfts.sendNFT(castle, friend, "1", anyFee(info.address))).toMatchObject({
    transactionHash: "",
    error: { message: "notNFTOwner" },
  });
  expect(await nfts.sendNFT(pass, friend, "4", anyFee(info.address))).toBeNull();
});

test("a transfer from elsewhere is estimated, followed and counted", async () => {
  const friend = newFriend();
  const estimate = (amount: string, to: string = friend) =>
    nfts.estimateGasTransaction(1, PASSES, "1", "ERC1155", to, amount);
  expect(await estimate("2")).toMatch(/^0\.0*[1-9]/);
  expect([await estimate("6"), await estimate("0.5"), await estimate("1", "sandy")]).toEqual(["0", "0", "0"]);

  const args = [info.address, friend, 1n, 2n, "0x"];
  const call = { abi: abiERC1155, functionName: "safeTransferFrom", args };
  const { hash } = await nfts.walletInApp.execute(1, { to: PASSES, call }, anything(info.address));
  await nfts.addListenerTransaction(1, hash, "Beach Pass", { contractAddress: PASSES, tokenId: "1" });
  expect(listed()).toEqual([`${castle.name} x1`, "Beach Pass #1 x3"]);
  await vi.waitFor(() => expect(testDevice().inbox?.at(-1)?.title).toBe("Successful NFT transfer"));
});

test("a transfer whose answer is lost counts as sent, and happens once, also after a restart", async () => {
  const friend = newFriend();
  await world.weather({ path: "rpc/1", containing: "eth_sendRawTransaction", how: "lost" });
  expect(await nfts.sendNFT(pass, friend, "5", anyFee(info.address))).toEqual({
    transactionHash: expect.stringMatching(/^0x/),
  });
  expect(listed()).toEqual([`${castle.name} x1`]);

  // The app ended before it could save its state.
  endRun();
  await openApp([castle, pass]);
  const { resumeNFTs } = await import("~/payments/nftTransfers");
  await resumeNFTs(info.address, () => nfts.broadcaster);
  expect(listed()).toEqual([`${castle.name} x1`]);
  await world.weather();
  await vi.waitFor(async () => expect(await nfts.getERC1155Balance(pass, friend)).toBe("5"));
});

test("what the contract refuses only in its block comes back", async () => {
  await world.pauseBlocks(1);
  await nfts.sendNFT(castle, newFriend(), "1", anyFee(info.address));
  expect(listed()).toEqual(["Beach Pass #1 x5"]);
  const code: Hex = await world.node(1, "eth_getCode", CASTLES, "latest");
  await world.node(1, "anvil_setCode", CASTLES, "0xfe");
  await world.node(1, "evm_mine");
  await world.node(1, "anvil_setCode", CASTLES, code);
  await vi.waitFor(() => expect(listed()).toEqual(["Beach Pass #1 x5", `${castle.name} x1`]));
});
