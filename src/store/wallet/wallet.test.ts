/*
 * Tests the wallet reducer by running lists of actions from the initial state, and the address
 * book selector on a state built by hand. The reducer cases share one table, each row comparing
 * the final state with the fields that matter to it. The selector is checked for grouping,
 * sorting, searching and the choice of own wallets.
 */
import { expect, test } from "vitest";
import { resetWallet } from "../auth/actions";
import type { RootState } from "../types";
import {
  addNewContact,
  addOtherWallet,
  chooseMainWallet,
  deleteContact,
  deleteInfoWallet,
  setInfoWallet,
  setPinCodeWallet,
  setTmpWallet,
  updateContact,
  updateInfoWallet,
  updateListWallet,
  type WalletAction,
} from "./actions";
import { walletReducer } from "./reducer";
import { listContactsSectionSelector } from "./selectors";
import { initialState, type WalletInfo, type WalletState } from "./state";

/**
 * The Solana address is built from the EVM one, so a test can tell which of the two the selector
 * returned.
 */
const wallet = (address: string, more: Partial<WalletInfo> = {}): WalletInfo => ({
  address,
  addressVYN: "",
  addressSolana: `sol-${address}`,
  addressCardano: "",
  addressTron: "",
  addressPolkadot: "",
  name: address,
  ...more,
});
/**
 * `reduce` also hands over an index and the array, which the reducer ignores.
 */
const after = (...actions: WalletAction[]) => actions.reduce(walletReducer, initialState);

const A = wallet("0xA");
const B = wallet("0xB");
const ann = { id: "1", name: "Ann", address: "0x1" };
const bob = { id: "2", name: "Bob", address: "0x2" };

// The states are computed while the table is built, so a reducer that throws stops the whole file
// from loading, not just one row.
test.each<[string, WalletState, Partial<WalletState>]>([
  ["the first wallet becomes the main one", after(setInfoWallet(A)), { info: A, listWallet: [A] }],
  [
    "the same wallet set again is merged and listed once",
    after(setInfoWallet({ ...A, dayLock: 3 }), setInfoWallet({ ...A, name: "new" })),
    { info: { ...A, name: "new", dayLock: 3 }, listWallet: [{ ...A, dayLock: 3 }] },
  ],
  [
    "a further wallet becomes the main one and ends the set-up",
    after(setInfoWallet(A), setTmpWallet(B), addOtherWallet(B)),
    { info: B, listWallet: [A, B], tmpWallet: undefined },
  ],
  [
    "a known wallet added again keeps its list entry",
    after(setInfoWallet(A), addOtherWallet({ ...A, name: "again" })),
    { info: { ...A, name: "again" }, listWallet: [A] },
  ],
  [
    "updating another wallet leaves the main one",
    after(setInfoWallet(A), addOtherWallet(B), updateInfoWallet({ ...A, name: "new" })),
    { info: B, listWallet: [{ ...A, name: "new" }, B] },
  ],
  [
    "deleting the main wallet: the list, then another main one",
    after(setInfoWallet(A), addOtherWallet(B), updateListWallet([A]), chooseMainWallet(A)),
    { info: A, listWallet: [A] },
  ],
  [
    "forgetting the wallets keeps PIN mark and contacts",
    after(setInfoWallet(A), setPinCodeWallet(), addNewContact(ann), deleteInfoWallet()),
    { info: undefined, listWallet: [], isSetupPincode: true, contacts: [ann] },
  ],
  [
    "contacts change by id, and an unknown id changes nothing",
    after(
      addNewContact(ann),
      addNewContact(bob),
      updateContact({ ...bob, name: "Bobby" }),
      updateContact({ ...ann, id: "9" }),
      deleteContact("9"),
      deleteContact("1"),
    ),
    { contacts: [{ ...bob, name: "Bobby" }] },
  ],
  [
    "a wipe leaves nothing",
    after(setInfoWallet(A), setPinCodeWallet(), addNewContact(ann), resetWallet()),
    initialState,
  ],
])("%s", (_, state, expected) => {
  // Fields that a row leaves out are not compared, but arrays must agree in length, so a wallet
  // listed twice would fail.
  expect(state).toMatchObject(expected);
});

test("the address book is filed by first letter, own wallets included on request", () => {
  // The index ends up in both id and address: "alex" is third and has `0xC0FFEE2`.
  const contacts = ["anna", "Bob", "alex", "🦊 fox"].map((name, i) => ({ id: `${i}`, name, address: `0xC0FFEE${i}` }));
  // For Solana only `0xB` should remain: `A` is the main wallet, `0xC` has no address there, and
  // `0xD` shares the main wallet's address.
  const listWallet = [A, B, wallet("0xC", { addressSolana: "" }), wallet("0xD", { addressSolana: A.addressSolana })];
  const state = { wallet: { ...initialState, info: A, listWallet, contacts } } as RootState;
  // Flattens each section to its title followed by its names, so that order can be compared in one
  // go.
  const names = (...search: [string, Parameters<typeof listContactsSectionSelector>[2]?]) =>
    listContactsSectionSelector(state, ...search).map(({ title, data }) => [title, ...data.map(({ name }) => name)]);

  // Titles sort by code unit, which puts "B" before "a" and the emoji last. Within a section the
  // contacts keep their order, so "anna" stays before "alex".
  const everyone = [
    ["B", "Bob"],
    ["a", "anna", "alex"],
    ["🦊", "🦊 fox"],
  ];
  expect(names("")).toEqual(everyone);
  // Blanks are trimmed away, and an empty search matches everyone.
  expect(names("  ")).toEqual(everyone);
  expect(names(" BO")).toEqual([["B", "Bob"]]);
  // The letter "o" does not match the zero in the addresses; the next search, with a zero, does.
  expect(names("coffee2")).toEqual([]);
  expect(names("c0ffee2")).toEqual([["a", "alex"]]);

  const solana = { includeListWallet: true, listWalletChainId: -2 };
  expect(names("0xb", solana)).toEqual([["0", "0xB"]]);
  // This search matches every contact by address too, so just the first section is compared: "0"
  // sorts before the letters.
  expect(names("0x", solana)[0]).toEqual(["0", "0xB"]);
  const [section] = listContactsSectionSelector(state, "0xb", solana);
  // The entry is found and paid under the Solana address, while id and avatar stay with the EVM
  // address.
  expect(section?.data).toEqual([{ id: "0xB", name: "0xB", address: "sol-0xB", avatarAddress: "0xB" }]);
});
