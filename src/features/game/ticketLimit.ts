const MOST_TICKETS = 100;

/** What a field of tickets holds after the user has typed: digits, or what was there before. */
export function readTickets(typed: string, before: string): string {
  if (/\D/.test(typed)) return before;
  const count = typed.replace(/^0+(?=\d)/, "");
  return Number(count) > MOST_TICKETS ? String(MOST_TICKETS) : count;
}
