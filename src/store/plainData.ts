/**
 * The same data with big integers as decimal texts. The state is saved as JSON, which knows none, and one of them
 * would also break every comparison with the restored state.
 */
export function plainData<Data>(data: Data): Plain<Data> {
  if (typeof data === "bigint") return data.toString() as Plain<Data>;
  if (Array.isArray(data)) return data.map(plainData) as Plain<Data>;
  if (typeof data !== "object" || data === null) return data as Plain<Data>;
  return Object.fromEntries(Object.entries(data).map(([key, value]) => [key, plainData(value)])) as Plain<Data>;
}

/** What `plainData` makes of a type. */
export type Plain<Data> = Data extends bigint
  ? string
  : Data extends object
    ? { [Key in keyof Data]: Plain<Data[Key]> }
    : Data;
