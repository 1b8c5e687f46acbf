// Dormant: no screen uses this yet.

/** Address lookup tables, by which a transaction names accounts in one byte, and the pools in each. */
const POOLS_BY_LOOKUP_TABLE = {
  "2k9VWAsTGXzYX9jUBtPTQfsU8GviNC1miZog1raXjyok": [
    "2KrxcMHfE5WitxdSA3jx1B5wQhidSkjMhMZYQHBxLXMZ",
    "7F3RdHaJ4gdt3fU4fmEjnAgv5KPmDDjQAdVCcwhPRX7e",
    "Ge6zrkGZwZT2CgQMFq86JCFvREtz8aMZiSQTnQjEHdPb",
  ],
};

/** The table that contains a pool. */
export const LOOKUP_TABLES_BY_POOL: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(POOLS_BY_LOOKUP_TABLE).flatMap(([table, pools]) => pools.map((pool) => [pool, table])),
);
