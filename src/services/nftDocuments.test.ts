import { afterEach, expect, test, vi } from "vitest";
import { fetchNFTDocument, readNFTDocument } from "./nftDocuments";
import { forgetPictures, readPicture } from "./nftPictures";

vi.mock("idb-keyval", () => import("~/platform/testing/keyval"));
afterEach(() => vi.unstubAllGlobals());

const svg = "<svg fill='#fff'/>";
const document = JSON.stringify({ name: "Tiền #1", image: `data:image/svg+xml;utf8,${svg}` });
const inBase64 = Buffer.from(document).toString("base64").replace(/=+$/, "");

test.each([
  ["as it is", `data:application/json;utf8,${document}`],
  ["encoded", `data:application/json,${encodeURIComponent(document)}`],
  ["in base 64", `data:application/json;base64,${inBase64}`],
])("reads what is written on the chain itself, %s", async (_, address) => {
  expect(await fetchNFTDocument(address)).toMatchObject({
    name: "Tiền #1",
    image: "data:image/svg+xml;utf8,<svg fill='%23fff'/>",
  });
});

test("a host learns nothing, is asked once, and again after a failure", async () => {
  const answers = [new Response("", { status: 500 }), Response.json({ name: "A", image: "https://a.example/1.png" })];
  const fetch = vi.fn(async (_url: string, _options: RequestInit) => answers.shift());
  vi.stubGlobal("fetch", fetch);
  expect(await fetchNFTDocument("https://a.example/1")).toBeUndefined();
  const both = await Promise.all([1, 2].map(() => fetchNFTDocument("https://a.example/1")));
  expect(both.map((one) => one?.image)).toEqual(["https://a.example/1.png", "https://a.example/1.png"]);
  expect(fetch).toHaveBeenCalledTimes(2);
  const [, options] = fetch.mock.calls[0] ?? [];
  expect(options).toMatchObject({ credentials: "omit", referrerPolicy: "no-referrer" });
  expect(options?.headers).toBeUndefined();
});

test("whatever a stranger writes becomes a short text and a picture, or nothing", async () => {
  const hostile = {
    name: { toString: "x" },
    description: "x".repeat(1e6),
    image: "javascript:alert(1)",
    decimals: -5,
    collection: null,
    properties: { files: "none" },
  };
  const read = await readNFTDocument(hostile);
  expect(read).toMatchObject({ name: "", image: "", decimals: 0, collectionName: "", mimeType: "" });
  expect(read?.description).toHaveLength(2000);
  for (const image of ["file:///etc/passwd", "data:text/html,<script>", `data:image/png;base64,${"A".repeat(1e6)}`])
    expect((await readNFTDocument({ image }))?.image).toBe("");
  expect(await readNFTDocument("Not found")).toBeUndefined();
});

test("a large picture lies beside the state for as long as a record names it", async () => {
  const picture = `data:image/png;base64,${"A".repeat(5000)}`;
  const { image = "" } = (await readNFTDocument({ image: picture })) ?? {};
  expect(image.length).toBeLessThan(60);
  await forgetPictures(new Set([image]));
  expect(await readPicture(image)).toBe(picture);
  await forgetPictures(new Set());
  expect(await readPicture(image)).toBe("");
});
