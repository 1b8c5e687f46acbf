import { costOfTickets } from "~/chains/evm/game/api";
import { formatBigNumber, toUnits } from "~/core/amounts";
import type { BotKind } from "~/store/autobet/state";
import { VYNController } from "./controller";

/** Who plays which of the prediction games, on which chain. */
export interface Seat {
  kind: BotKind;
  address: string;
  chainId: number;
}

/** The tickets of one round, SHORT and LONG. */
export interface Stakes extends Seat {
  epoch: number;
  ticketPrice: number;
  bears: number;
  bulls: number;
}

export const gameClientOf = (kind: BotKind) =>
  kind === "Pivora" ? VYNController.getPivoraContractInApp() : VYNController.getPivoraVUZContractInApp();

/** How many tickets the wallet could pay now. */
export async function countAffordable({ kind, chainId, epoch, ticketPrice }: Omit<Stakes, "bears" | "bulls">) {
  if (kind !== "Pivora")
    return (await VYNController.getPivoraVUZContractInApp()?.getMaxTicket(chainId, ticketPrice)) ?? 0;
  const one = [epoch, 1, { value: costOfTickets(ticketPrice, 1) }];
  return (await VYNController.getPivoraContractInApp()?.getMaxTicket(chainId, ticketPrice, one)) ?? 0;
}

/** Whether the wallet can pay for the tickets and for the orders, one for each side. */
export async function handleEnableBetting(stakes: Stakes): Promise<boolean> {
  const { kind, address, chainId, epoch, ticketPrice, bears, bulls } = stakes;
  const tickets = bears + bulls;
  const needed = (fee = "0") => (bears && bulls ? formatBigNumber(toUnits(fee) * 2n) : fee);

  if (kind === "Pivora") {
    const client = VYNController.getPivoraContractInApp();
    const cost = costOfTickets(ticketPrice, tickets);
    const fee = await client?.checkFee("orderBull", chainId, [epoch, tickets, { value: cost }]);
    return (await client?.checkNativeBalance(cost, address, chainId, needed(fee))) ?? false;
  }
  const client = VYNController.getPivoraVUZContractInApp();
  const fee = await client?.checkFee("orderBull", chainId, [epoch, tickets]);
  const hasFee = await client?.checkNativeBalance(address, chainId, needed(fee));
  return Boolean(hasFee) && (tickets === 0 || (await countAffordable(stakes)) >= tickets);
}
