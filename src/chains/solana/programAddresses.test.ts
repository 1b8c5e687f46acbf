/*
 * Pins a token account and a name's account to recorded addresses, so a change to a seed or to the
 * order of the seeds fails here.
 */
import { expect, test } from "vitest";
import { solNameAccount } from "./names";
import { tokenAccountOf } from "./programAddresses";

test("accounts are where everybody else finds them", () => {
  const owner = "B8UwBUUnKwCyKuGMbFKWaG7exYdDk2ozZrPg72NyVbfj";
  const mint = "7o36UsWR1JQLpZ9PE2gn9L4SQ69CNNiWAXd4Jt7rqz9Z";
  expect(tokenAccountOf(owner, mint)).toBe("DShWnroshVbeUp28oopA3Pu7oFPDBtC1DBmPECXXAQ9n");
  expect(solNameAccount("bonfida")).toBe("Crf8hzfthWGbGbLTVCiqRqV5MVnbpHB1L9KQMd6gsinb");
});
