import { base64 } from "@scure/base";
import { isWebAddress } from "~/core/web";
import { attempt } from "~/platform/attempt";
import { keepPicture } from "./nftPictures";
import { nftUriResolver } from "./nftUri";

/** What an NFT's host says about it, as far as it is drawn: texts of a sensible length, and the address of a picture. */
export interface NFTDocument {
  name: string;
  description: string;
  /** On the web, or among the pictures that this device keeps; "" when there is none. */
  image: string;
  collectionName: string;
  decimals: number;
  /** Of the first file that it lists. */
  mimeType: string;
}

const TIMEOUT_MS = 10_000;
/** Anyone can put an NFT into a wallet, and what it says is kept with all else. */
const LONGEST = { name: 200, description: 2000, picture: 500_000 };

type Fields = Record<string, unknown>;
const fieldsOf = (value: unknown): Fields => (typeof value === "object" && value ? (value as Fields) : {});

function text(value: unknown, longest: number): string {
  const is = typeof value === "string" || typeof value === "number";
  return is ? String(value).trim().slice(0, longest) : "";
}

/** An address that may be drawn: on the web, or a picture that lies in the address itself. */
function pictureAddress(image: unknown, tokenId?: string): string {
  const address = nftUriResolver(text(image, Number.POSITIVE_INFINITY), tokenId);
  if (isWebAddress(address)) return address;
  if (!/^data:image\//i.test(address) || address.length > LONGEST.picture) return "";
  // Colours are often written as they are, and a "#" would end the picture.
  return /;base64,/i.test(address.slice(0, 100)) ? address : address.replaceAll("#", "%23");
}

/** What stands in a "data:" address. */
function readWritten(address: string): string {
  const [, head = "", body = ""] = /^data:([^,]*),(.*)$/is.exec(address) ?? [];
  if (!/;base64$/i.test(head)) return body;
  const digits = body.replace(/[\s=]/g, "");
  return new TextDecoder().decode(base64.decode(digits.padEnd(Math.ceil(digits.length / 4) * 4, "=")));
}

const parse = (written: string) => attempt<unknown>(() => JSON.parse(written));

async function load(address: string): Promise<unknown> {
  if (/^data:/i.test(address)) {
    const written = readWritten(address);
    return (await parse(written)) ?? parse(decodeURIComponent(written));
  }
  if (!isWebAddress(address)) return undefined;
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), TIMEOUT_MS);
  try {
    // An unknown host must learn as little as possible: no own headers, no cookies, no referrer.
    const answer = await fetch(address, { credentials: "omit", referrerPolicy: "no-referrer", signal: stop.signal });
    return answer.ok ? await answer.json() : undefined;
  } finally {
    clearTimeout(timer);
  }
}

/** Takes what is of use out of a document. */
export async function readNFTDocument(document: unknown, tokenId?: string): Promise<NFTDocument | undefined> {
  if (typeof document !== "object" || !document) return undefined;
  const { name, description, image, image_url, collection, decimals, properties } = document as Fields;
  const [file] = [fieldsOf(properties).files].flat();
  return {
    name: text(name, LONGEST.name),
    description: text(description, LONGEST.description),
    image: await keepPicture(pictureAddress(image || image_url, tokenId)),
    collectionName: text(fieldsOf(collection).name, LONGEST.name),
    decimals: Number.isInteger(Number(decimals)) ? Math.min(Math.max(Number(decimals), 0), 77) : 0,
    mimeType: text(fieldsOf(file).type, 100),
  };
}

const known = new Map<string, Promise<NFTDocument | undefined>>();

/** What stands at an NFT's metadata address. Hosts are asked once in a run of the app; undefined when one does not answer. */
export function fetchNFTDocument(address: string, tokenId?: string): Promise<NFTDocument | undefined> {
  const read = () => attempt(async () => readNFTDocument(await load(address), tokenId));
  if (!isWebAddress(address)) return read();
  const reading = known.get(address) ?? read();
  known.set(address, reading);
  reading.then((document) => document ?? known.delete(address));
  return reading;
}
