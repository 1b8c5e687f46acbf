import { afterInteractions } from "~/platform/interactions";

/** Address lookup tables, by which a transaction names accounts in one byte, and the pools in each. */
const POOLS_BY_LOOKUP_TABLE = {
  "2k9VWAsTGXzYX9jUBtPTQfsU8GviNC1miZog1raXjyok": [
    "2KrxcMHfE5WitxdSA3jx1B5wQhidSkjMhMZYQHBxLXMZ",
    "7F3RdHaJ4gdt3fU4fmEjnAgv5KPmDDjQAdVCcwhPRX7e",
    "Ge6zrkGZwZT2CgQMFq86JCFvREtz8aMZiSQTnQjEHdPb",
  ],
};

/** The table that contains a pool. Empty until `initSolanaLookupTables` has run. */
export const LOOKUP_TABLES_BY_POOL: Record<string, string> = {};

export const initSolanaLookupTables = () =>
  afterInteractions(() => {
    for (const [table, pools] of Object.entries(POOLS_BY_LOOKUP_TABLE))
      for (const pool of pools) LOOKUP_TABLES_BY_POOL[pool] = table;
  });
