import { askAhead } from "~/core/async";
import { attempt } from "~/platform/attempt";
import type { Prices, TronClient } from "./client";
import type { UnsignedTransaction } from "./transaction";
import { fromBigNumber } from "./units";

/** For a node that does not return them. */
const USUAL_PRICES: Prices = { byte: 1000, energy: 280 };
const pricesOf = (client: TronClient) => attempt(client.prices, USUAL_PRICES);

/** In TRX: the fee for creating an account, paid with the first transfer to it. */
const NEW_ACCOUNT = "1.1";

/** A transaction as the node has built it, and the energy that its contract uses. */
interface Built {
  transaction: UnsignedTransaction;
  energy?: number;
}

/**
 * In TRX. Subtracts the free bytes of every account and the energy that the account has staked for. Does not wait for the
 * transaction before it asks for these: a slow node takes seconds for each answer.
 */
export async function priceOf(client: TronClient, owner: string, building: Promise<Built>) {
  const [{ transaction, energy = 0 }, { currentAccountBandwidth, currentAccountEnergy }, prices] = await Promise.all([
    building,
    client.getAccountResource(owner),
    pricesOf(client),
  ]);
  // Includes the bytes of the signature and those that the node adds.
  const size = Math.round((transaction.raw_data_hex.length + 130) / 2) + 68;
  const bytes = currentAccountBandwidth >= size ? 0 : size;
  const bought = Math.max(0, energy - currentAccountEnergy);
  return fromBigNumber(bytes * prices.byte + bought * prices.energy);
}

/** In sun: the chain stops a token transfer that would cost more than this. */
export const feeLimitOf = async (client: TronClient, energy: number) =>
  (BigInt(energy * (await pricesOf(client)).energy) * 5n) / 4n;

/** The fee of a payment in TRX. */
export async function priceOfTransfer(
  client: TronClient,
  owner: string,
  receiver: string,
  building: Promise<UnsignedTransaction>,
) {
  const price = askAhead(
    priceOf(
      client,
      owner,
      building.then((transaction) => ({ transaction })),
    ),
  );
  return (await client.getAccountResource(receiver)).isActive ? price : NEW_ACCOUNT;
}
