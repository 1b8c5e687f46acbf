import { randomBytes } from "node:crypto";
import { base58 } from "@scure/base";
import { type Hex, parseAbi } from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import { abiERC721, abiERC1155 } from "~/core/abis";
import { ed25519 } from "~/keys/curves";
import { collections } from "../sandbox/collectibles";
import { SANDY } from "../sandbox/names";
import type { App } from "./app";
import type { Chain } from "./chain";
import { expect, test } from "./fixtures";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const addressOf = (wanted: string) => collections.find(({ name }) => name === wanted)?.address ?? "0x";
const [CASTLES, PASSES, BOTTLES] = ["Sand Castles", "Beach Passes", "Bottle Post"].map(addressOf) as [Hex, Hex, Hex];
const MINT = parseAbi(["function mint(address to, uint256 id, uint256 count)"]);
const newFriend = () => privateKeyToAddress(generatePrivateKey());

const ownerOf = (chain: Chain, address: Hex, id: bigint) =>
  chain.node().readContract({ address, abi: abiERC721, functionName: "ownerOf", args: [id] });

/** Turns to the NFTs, or back to them. Each time the app looks for them anew. */
async function opensNFTs(app: App) {
  for (const name of ["Tokens", "NFTs"]) await app.tapsOn(app.page.getByRole("tab", { name }));
}

/** A new wallet that has found its NFTs. Gives its address. */
async function begins(app: App): Promise<Hex> {
  await app.createsWallet();
  await expect(app.page.getByRole("button", { name: "1,000 USDT" })).toHaveCount(2);
  const asking = app.page.waitForRequest(/\/nft\?chain=eth/);
  await opensNFTs(app);
  await app.sees("Sand Castles", "Beach Pass", "Tide Marks");
  return /0x\w{40}/.exec((await asking).url())?.[0] as Hex;
}

const card = (app: App, name: string | RegExp) => app.page.getByRole("button", { name });

const receiverField = (app: App) => app.page.getByPlaceholder("Wallet address");

/** From the Wallet tab to the form that sends a piece. */
async function opensSending(app: App, collection: string | RegExp, piece: string | RegExp) {
  await app.tapsOn(card(app, collection).first());
  await app.tapsOn(card(app, piece).last());
  await app.sees("Standard");
  await app.tapsOn(app.button("Send"));
  await expect(receiverField(app)).toBeVisible();
}

/** Agrees to what is shown, once its price is known, and proves who they are. */
async function confirms(app: App, receiver: string, fee: RegExp) {
  await app.tapsOn(app.button("Send"));
  await app.sees("Estimated fee", receiver);
  await expect(app.page.getByText(fee)).toBeVisible();
  await app.tapsOn(app.button("Send"));
  await app.sees("Enter your passcode");
  await app.typesPin();
  await app.sees("Total wallet value");
}

test("a piece, some units of an edition and one of Solana's are found, sent, and arrive", async ({
  app,
  chain,
  page,
}) => {
  const own = await begins(app);
  const friend = newFriend();
  await opensSending(app, "Sand Castles", /^Sand Castle #/);
  const name = (await page.getByRole("heading", { name: "Sand Castle #" }).last().textContent()) ?? "";
  await receiverField(app).fill(own);
  await app.sees("Invalid wallet address");
  await receiverField(app).fill(friend);
  await confirms(app, friend, /^0\.0\d+ ETH$/);
  await expect(card(app, "Sand Castles")).toBeHidden();
  await expect(async () =>
    expect(await ownerOf(chain, CASTLES, BigInt(name.split("#")[1] ?? 0))).toBe(friend),
  ).toPass();

  await opensSending(app, "Beach Pass", "Beach Pass #1");
  await receiverField(app).fill(friend);
  await app.typesAmount("6");
  await app.sees("Insufficient quantity");
  await app.typesAmount("2");
  await confirms(app, friend, /^0\.0\d+ ETH$/);
  const left = (account: Hex) =>
    chain.node().readContract({ address: PASSES, abi: abiERC1155, functionName: "balanceOf", args: [account, 1n] });
  await expect(async () => expect(await Promise.all([left(friend), left(own)])).toEqual([2n, 3n])).toPass();
  await app.tapsOn(card(app, "Beach Pass"));
  await app.sees("×3");
  await app.taps("Back");

  const solanaFriend = base58.encode(ed25519.getPublicKey(randomBytes(32)));
  const shells = card(app, /^Sea Shell #/);
  await expect(shells).toHaveCount(2);
  await opensSending(app, /^Sea Shell #/, /^Sea Shell #/);
  await receiverField(app).fill(solanaFriend);
  await confirms(app, solanaFriend, /^0\.00\d+ SOL$/);
  await expect(shells).toHaveCount(1);
});

test("a piece whose sending is cut off by a lost answer and a restart is gone once, and does not come back", async ({
  app,
  chain,
  page,
}) => {
  const own = await begins(app);
  const friend = newFriend();
  await opensSending(app, "Beach Pass", "Beach Pass #1");
  await receiverField(app).fill(friend);
  await app.tapsOn(app.button("MAX"));
  await app.tapsOn(app.button("Send"));
  await expect(page.getByText(/^0\.0\d+ ETH$/)).toBeVisible();
  await chain.weather({ troubles: [{ path: "rpc/1", containing: "eth_sendRawTransaction", how: "lost" }] });
  const leaves = page.waitForRequest((request) => request.postData()?.includes("eth_sendRawTransaction") ?? false);
  await app.button("Send").dblclick();
  await app.sees("Enter your passcode");
  await app.typesPin();
  await leaves;
  await page.reload();
  await app.typesPin();
  await app.sees("Total wallet value");
  await opensNFTs(app);
  await app.sees("Sand Castles");
  await expect(card(app, "Beach Pass")).toBeHidden();
  await chain.weather({});
  const owned = { address: PASSES, abi: abiERC1155, functionName: "balanceOf", args: [friend, 1n] } as const;
  await expect(async () => expect(await chain.node().readContract(owned)).toBe(5n)).toPass();
  expect(await chain.node().getTransactionCount({ address: own })).toBe(1);
  await opensNFTs(app);
  await app.sees("Sand Castles");
  await expect(card(app, "Beach Pass")).toBeHidden();
});

test("one that nobody lists is brought in by hand; a failing node takes nothing away, a sale does", async ({
  app,
  chain,
}) => {
  const own = await begins(app);
  const id = BigInt(Date.now());
  await chain.calls(own, BOTTLES, { abi: MINT, functionName: "mint", args: [own, id, 1n] });
  const bringsIn = async () => {
    await app.taps("Add NFT");
    await app.tapsOn(app.page.getByRole("button", { name: "BNB Main Network" }).last());
    await app.tapsOn(card(app, "Ethereum Main Network").last());
    await app.page.getByPlaceholder("Contract address").fill(BOTTLES);
    await app.page.getByPlaceholder("Token ID").fill(String(id));
    await app.tapsOn(app.button("Import"));
  };
  await bringsIn();
  await app.sees("Import NFT successfully");
  await app.button("OK").click();
  await app.sees("Bottle Post");
  await bringsIn();
  await app.sees("NFT has already been imported");
  await app.button("OK").click();
  await app.taps("Back");

  for (const path of ["rpc/", "indexer/"]) {
    await chain.weather({ troubles: [{ path, how: "down" }] });
    await opensNFTs(app);
    await app.page.waitForTimeout(1500);
    await app.sees("Sand Castles", "Beach Pass", "Bottle Post", "Tide Marks");
  }
  await app.sees("NFTs may be missing here");
  await chain.weather({});
  await app.taps("Try again");
  await expect(app.page.getByText("NFTs may be missing here")).toBeHidden();

  // One is sold elsewhere while it is looked for, the other while somebody is about to send it.
  const sell = (contract: Hex, piece: bigint) =>
    chain.calls(own, contract, {
      abi: abiERC721,
      functionName: "safeTransferFrom",
      args: [own, newFriend(), piece],
    });
  await app.tapsOn(card(app, "Sand Castles"));
  const castle = await card(app, /^Sand Castle #/)
    .last()
    .textContent();
  await app.taps("Back");
  await sell(CASTLES, BigInt(/#(\d+)/.exec(castle ?? "")?.[1] ?? 0));
  await opensNFTs(app);
  await expect(card(app, "Sand Castles")).toBeHidden();

  await opensSending(app, "Bottle Post", "Bottle Post #");
  await receiverField(app).fill(newFriend());
  await app.tapsOn(app.button("Send"));
  await expect(app.page.getByText(/^0\.0\d+ ETH$/)).toBeVisible();
  await sell(BOTTLES, id);
  await app.tapsOn(app.button("Send"));
  await app.typesPin();
  await app.sees("no longer belong to you");
  await app.button("Done").click();
  await app.sees("Total wallet value", "Beach Pass", "Tide Marks");
  await expect(card(app, "Bottle Post")).toBeHidden();

  // The Wallet tab does not know yet that the coins are gone.
  await chain.owns(own, "0", 56);
  await opensSending(app, "Tide Marks", "Tide Mark");
  await receiverField(app).fill("sandy.bnb");
  await app.tapsOn(app.button("Send"));
  await app.sees(`sandy.bnb (${SANDY})`);
  await app.sees("Not sufficient BNB balance for fee");
});

test("whoever has none can bring one in at once, and reads so when all lists are read", async ({
  app,
  chain,
  page,
}) => {
  await chain.weather({ gifts: false });
  let answer = () => {};
  const answered = new Promise<void>((done) => {
    answer = done;
  });
  await page.route(/\/nft\?chain=/, async (route) => {
    await answered;
    await route.continue();
  });
  await app.createsWallet();
  const asking = page.waitForRequest(/\/nft\?chain=/);
  await page.getByRole("tab", { name: "NFTs" }).click();
  await asking;
  await page.waitForTimeout(500);
  await expect(app.button("Import NFTs")).toBeVisible();
  await expect(page.getByText("No NFTs yet")).toBeHidden();
  answer();
  await app.sees("No NFTs yet");
});
