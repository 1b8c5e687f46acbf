/** Some of a token. */
export interface TokenPart {
  /** The token's contract. Missing for the chain's own coin. */
  token?: string;
  /** In the token's own units; "all" for whatever is there, now and later. */
  amount: string;
  /** The number of a collectible; "any" where somebody else chooses. */
  id?: string;
  /** The call is the same for both kinds of token: if it is a collectible, this is its number, and not an amount. */
  idOrAmount?: string;
}

/** An approval that a call or a signed message gives for the account's tokens. */
export interface Permission extends TokenPart {
  token: string;
  spender: string;
}

export interface TokenTransfer extends TokenPart {
  /** The tokens' owner, when that is not the sender. */
  owner?: string;
  /** Missing when anyone may take the tokens. */
  receiver?: string;
}

/** More than this is no amount but a way to write "all": tokens count in 256 bits, some permissions in 160 or 96. */
const ALL = [256n, 160n, 96n].map((bits) => 2n ** bits - 1n);

export const amountOf = (units: bigint) => (ALL.includes(units) || units >= 2n ** 159n ? "all" : String(units));

const addressIn = (word: bigint) => `0x${(word % 2n ** 160n).toString(16).padStart(40, "0")}`;

type Reading = { permission?: Permission; transfers?: TokenTransfer[] };
type Read = (contract: string, words: bigint[]) => Reading;

const approve: Read = (token, [spender = 0n, units = 0n]) => ({
  permission: { token, spender: addressIn(spender), amount: amountOf(units) },
});

const allowAll = (token: string, [spender = 0n, approved]: bigint[], ofCollection?: { id: string }) => ({
  permission: {
    token,
    spender: addressIn(spender),
    ...(approved ? { amount: "all", ...ofCollection } : { amount: "0" }),
  },
});

const send: Read = (token, [receiver = 0n, units = 0n]) => ({
  transfers: [{ token, receiver: addressIn(receiver), amount: String(units) }],
});

/** Owner and receiver, from the first two arguments of a call. */
const partiesIn = ([owner = 0n, receiver = 0n]: bigint[]) => ({
  owner: addressIn(owner),
  receiver: addressIn(receiver),
});

const sendCollectible: Read = (token, words) => ({
  transfers: [{ token, ...partiesIn(words), id: String(words[2]), amount: "1" }],
});

/** The list that an argument leads to, given in bytes from the start of the arguments. */
export function listAt(words: bigint[], place = 0n): bigint[] {
  const at = Number(place / 32n);
  return words.slice(at + 1, at + 1 + Number(words[at] ?? 0n));
}

/** By the first four bytes of a call. Read by hand: the library that knows all calls is large. */
const known: Record<string, { words: number; read: Read }> = {
  // approve(spender, amount or number)
  "095ea7b3": {
    words: 2,
    read(token, words) {
      const { permission } = approve(token, words);
      return { permission: permission && { ...permission, idOrAmount: String(words[1]) } };
    },
  },
  // increaseAllowance(spender, amount)
  "39509351": { words: 2, read: approve },
  // increaseApproval(spender, amount) of older tokens
  d73dd623: { words: 2, read: approve },
  // approveAndCall(spender, amount, message)
  cae9ca51: { words: 2, read: approve },
  // approveAndCall(spender, amount)
  "3177029f": { words: 2, read: approve },
  // approveDelegation(borrower, amount): what others may borrow, and the account has to pay back
  c04a8a10: { words: 2, read: approve },
  // setApprovalForAll(operator, approved)
  a22cb465: { words: 2, read: (token, words) => allowAll(token, words, { id: "any" }) },
  // setOperator(spender, approved)
  "558a7297": { words: 2, read: allowAll },
  // allow(manager, isAllowed) where coins are lent
  "110496e5": { words: 2, read: allowAll },
  // authorizeOperator(operator)
  "959b8c3f": { words: 1, read: (token, [operator]) => allowAll(token, [operator ?? 0n, 1n]) },
  // approve(token, spender, amount, expiration) of the contract that many dapps share
  "87517c45": { words: 4, read: (_contract, [token = 0n, ...rest]) => approve(addressIn(token), rest) },
  // transfer(receiver, amount)
  a9059cbb: { words: 2, read: send },
  // transferAndCall(receiver, amount, message), and the same without a message
  "4000aea0": { words: 3, read: send },
  "1296ee62": { words: 2, read: send },
  // send(receiver, amount, message)
  "9bd9bbc6": { words: 3, read: send },
  // transferFrom(owner, receiver, amount or number)
  "23b872dd": {
    words: 3,
    read: (token, words) => ({
      transfers: [{ token, ...partiesIn(words), amount: String(words[2]), idOrAmount: String(words[2]) }],
    }),
  },
  // safeTransferFrom(owner, receiver, number), and the same with a message
  "42842e0e": { words: 3, read: sendCollectible },
  b88d4fde: { words: 4, read: sendCollectible },
  // safeTransferFrom(owner, receiver, number, amount, message)
  f242432a: {
    words: 5,
    read: (token, words) => ({
      transfers: [{ token, ...partiesIn(words), id: String(words[2]), amount: String(words[3]) }],
    }),
  },
  // safeBatchTransferFrom(owner, receiver, numbers, amounts, message)
  "2eb2c2d6": {
    words: 5,
    read(token, words) {
      // The chain reads such lists, too. Honest dapps write none.
      if ([words[2], words[3]].some((place = 0n) => place % 32n)) throw new Error("A list begins between two words");
      const amounts = listAt(words, words[3]);
      const transfers = listAt(words, words[2]).map((id, at) => ({
        token,
        ...partiesIn(words),
        id: String(id),
        amount: String(amounts[at] ?? 0n),
      }));
      return { transfers };
    },
  },
};

/** What a call of a contract does with tokens; undefined for a call that is not among the usual ones. */
export function readTokenCall(contract: string, data: string): Reading {
  const selector = data.slice(2, 10).toLowerCase();
  const call = Object.hasOwn(known, selector) ? known[selector] : undefined;
  // The chain reads zeros behind the end.
  const words = (data.slice(10).match(/.{1,64}/g) ?? []).map((word) => word.padEnd(64, "0"));
  // What stands behind the arguments does not count, but a call with too few of them fails.
  if (!call || words.length < call.words) return {};
  return call.read(
    contract,
    words.map((word) => BigInt(`0x${word}`)),
  );
}
