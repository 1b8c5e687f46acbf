/*
 * Runs the avatar catalogue, its search and the resolving of stored values against the real names
 * and pictures, so the counts here change whenever an avatar is added or removed. Only the file
 * lookup is replaced, in the last test.
 */
import { expect, test, vi } from "vitest";
import man from "~/assets/images/man.png";
import { OS } from "~/platform/device/os";
import { files } from "~/platform/files";
import fullCatalogue, { AVATAR_HUMMAN, createKeyFromFilename, getAvatarByName, getAvatarShortCut } from "./catalogue";
import { resolveAvatar } from "./resolve";
import { AVATARS_DETAIL } from "./table";

/**
 * Flattens the rows of eight, so that searches compare by title and key alone.
 */
const found = (query: string) =>
  getAvatarByName(query).map(({ title, data }) => [title, data.flat().map((e) => e.key)]);

test("every avatar on offer has a picture of its own under the key that is stored", () => {
  const all = fullCatalogue.flatMap(({ data }) => data.flat());
  const pictures = Object.values(AVATARS_DETAIL);
  // The product's own logo has a picture and is not offered.
  expect([all.length, pictures.length, new Set(pictures).size]).toEqual([969, 970, 970]);
  // The catalogue casts a missing picture to a number, which hides it from the type check. The
  // test for an empty value is needed because undefined would equal undefined.
  expect(all.filter(({ key, data }) => !data || AVATARS_DETAIL[key] !== data)).toEqual([]);
  expect(AVATAR_HUMMAN[5]).toMatchObject({ key: "avatar_6", name: "Avatar 6" });
  expect([AVATARS_DETAIL.constructor, AVATARS_DETAIL.Algeria]).toEqual([undefined, undefined]);
});

// Several words are trimmed and joined, two blanks giving two underscores, while a single word
// keeps its outer blanks. Another result would no longer match keys already stored.
test.each([
  ["AC_Milan", "ac_milan"],
  ["FC Barcelona Fan Token (BAR)a", "fc_barcelona_fan_token_bara"],
  [" Rapa Nui ", "rapa_nui"],
  ["Two  blanks", "two__blanks"],
  [" PSG ", " psg "],
])("%j is stored as %j", (name, key) => expect(createKeyFromFilename(name)).toBe(key));

test("long sections stay short until they are opened", () => {
  // Counts rows, not avatars, in the order avatar, club, flag, token.
  const rows = (flags: boolean, tokens: boolean) => getAvatarShortCut(flags, tokens).map(({ data }) => data.length);
  expect(rows(false, false)).toEqual([2, 3, 3, 3]);
  expect(rows(true, false)).toEqual([2, 3, 33, 3]);
  expect(rows(false, true)).toEqual([2, 3, 3, 85]);
});

// Underscores in club names are searched as blanks, so the key "ac_milan" finds nothing; round
// brackets stay in the names though keys lose them.
test.each([
  [" Milan ", [["football_club", ["ac_milan", "internazionale_milano"]]]],
  ["ac_milan", []],
  ["(eth)", [["token", ["arbitrum_eth", "ethereum_eth"]]]],
  ["avatar 6", [["avatar", ["avatar_6"]]]],
])("a search for %j finds by plain text", (query, expected) => expect(found(query)).toEqual(expected));

test("a search for blanks shows everything, tokens before clubs and flags", () =>
  expect(getAvatarByName("  ").map(({ title, data }) => [title, data.length])).toEqual([
    ["avatar", 2],
    ["token", 85],
    ["football_club", 3],
    ["flag", 33],
  ]));

test("a stored avatar is a key, a photo that may have moved, or nobody", async () => {
  const photo = `${OS.AvatarFolder}/me.jpg`;
  // Only the path in the present folder has a URL, so the photo stored under an old path is found
  // only if its file name is looked up there.
  vi.spyOn(files, "url").mockImplementation(async (file) => (file === photo ? "blob:me" : undefined));
  expect(await resolveAvatar("pundi_x[new]_pundix")).toBe(AVATARS_DETAIL["pundi_x[new]_pundix"]);
  expect(await resolveAvatar("/old/place/Documents/AvatarPath/me.jpg")).toEqual({ uri: "blob:me" });
  for (const nobody of [undefined, "", "/gone.jpg", "constructor"]) expect(await resolveAvatar(nobody)).toBe(man);
});
