/** What a call or a signed message lets somebody else do with the account's tokens. */
export interface Permission {
  /** The token's contract. */
  token: string;
  spender: string;
  /** In the token's own units; "all" for whatever is there, now and later. */
  amount: string;
}

export interface TokenTransfer {
  token: string;
  /** Whose tokens they are, where that is not said by the sender. */
  owner?: string;
  receiver: string;
  amount: string;
}

/** More than this is no amount but a way to write "all": tokens count in 256 bits, some permissions in 160 or 96. */
const ALL = [256n, 160n, 96n].map((bits) => 2n ** bits - 1n);

export const amountOf = (units: bigint) => (ALL.includes(units) || units >= 2n ** 159n ? "all" : String(units));

const addressIn = (word: bigint) => `0x${(word % 2n ** 160n).toString(16).padStart(40, "0")}`;

type Reading = { permission?: Permission; transfer?: TokenTransfer };
type Read = (contract: string, words: bigint[]) => Reading;

const approve: Read = (token, [spender = 0n, units = 0n]) => ({
  permission: { token, spender: addressIn(spender), amount: amountOf(units) },
});

/** By the first four bytes of a call. Read by hand: the library that knows all calls is large. */
const known: Record<string, { words: number; read: Read }> = {
  // approve(spender, amount), increaseAllowance(spender, amount)
  "095ea7b3": { words: 2, read: approve },
  "39509351": { words: 2, read: approve },
  // setApprovalForAll(operator, approved)
  a22cb465: {
    words: 2,
    read: (token, [spender = 0n, approved]) => ({
      permission: { token, spender: addressIn(spender), amount: approved ? "all" : "0" },
    }),
  },
  // approve(token, spender, amount, expiration) of the contract that many dapps share
  "87517c45": { words: 4, read: (_contract, [token = 0n, ...rest]) => approve(addressIn(token), rest) },
  // transfer(receiver, amount)
  a9059cbb: {
    words: 2,
    read: (token, [receiver = 0n, units = 0n]) => ({
      transfer: { token, receiver: addressIn(receiver), amount: String(units) },
    }),
  },
  // transferFrom(owner, receiver, amount)
  "23b872dd": {
    words: 3,
    read: (token, [owner = 0n, receiver = 0n, units = 0n]) => ({
      transfer: { token, owner: addressIn(owner), receiver: addressIn(receiver), amount: String(units) },
    }),
  },
};

/** What a call of a contract does with tokens; nothing for a call that is not among the usual ones. */
export function readTokenCall(contract: string, data: string): Reading {
  const selector = data.slice(2, 10).toLowerCase();
  const call = Object.hasOwn(known, selector) ? known[selector] : undefined;
  const words = data.slice(10).match(/.{64}/g) ?? [];
  // What stands behind the arguments does not count, but a call with too few of them fails.
  if (!call || words.length < call.words) return {};
  return call.read(
    contract,
    words.map((word) => BigInt(`0x${word}`)),
  );
}
