/** In place of a value that is not what it has to be. */
const UNREADABLE = Symbol("unreadable");

/**
 * Reads a value that may be damaged. Lists and records lose the entries that cannot be read; `tell` is called for each.
 * What is whole comes back as the same object.
 */
export type Shape<Value> = ((found: unknown, tell: () => void) => Value | typeof UNREADABLE) & {
  /** What a record gets where the field is missing. */
  missing?: unknown;
};

type Values = Record<string, unknown>;

const isRecord = (value: unknown): value is Values =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** A plain value, told by a question. */
const plain =
  <Value>(isSound: (found: unknown) => boolean): Shape<Value> =>
  (found, tell) => {
    if (isSound(found)) return found as Value;
    tell();
    return UNREADABLE;
  };

export const text = plain<string>((found) => typeof found === "string");
export const number = plain<number>((found) => typeof found === "number");
export const flag = plain<boolean>((found) => typeof found === "boolean");
/** Decimal text, or what a service has sent in its place. */
export const figure = plain<number | string>((found) => typeof found === "number" || typeof found === "string");
export const matching = (pattern: RegExp) => plain<string>((found) => typeof found === "string" && pattern.test(found));
export const oneOf = <Value>(...values: Value[]) => plain<Value>((found) => values.includes(found as Value));
/** Any value: its readers check it themselves. */
export const anything: Shape<never> = (found) => found as never;

/** Another value takes the place of one that cannot be read. */
export const insteadOf =
  <Value, Other>(shape: Shape<Value>, other: Other): Shape<Value | Other> =>
  (found, tell) => {
    const value = shape(found, tell);
    return value === UNREADABLE ? other : value;
  };

/** The same for data of services, in which null stands for an unknown value and is no damage. */
export function or<Value, Other>(shape: Shape<Value>, other: Other): Shape<Value | Other> {
  const read = insteadOf(shape, other);
  return Object.assign((found: unknown, tell: () => void) => (found === null ? other : read(found, tell)), {
    missing: other,
  });
}

/** Without it a record still makes sense. */
export const optional = <Value>(shape: Shape<Value>) => or(shape, undefined);

export const listOf =
  <Value>(shape: Shape<Value>): Shape<Value[]> =>
  (found, tell) => {
    if (!Array.isArray(found)) {
      tell();
      return UNREADABLE;
    }
    const read = found.map((entry) => shape(entry, tell));
    if (read.every((entry, at) => entry === found[at])) return found;
    return read.filter((entry): entry is Awaited<Value> & Value => entry !== UNREADABLE);
  };

/** For a list that is built anew as a whole: one entry that cannot be read empties it. */
export const wholeListOf =
  <Value>(shape: Shape<Value>): Shape<Value[]> =>
  (found, tell) => {
    const read = listOf(shape)(found, tell);
    return read === UNREADABLE || read.length === (found as unknown[]).length ? read : [];
  };

/** The same record where all fields came back as they were. */
function withFields(found: Values, read: [name: string, value: unknown][]): Values {
  return read.every(([name, value]) => value === found[name])
    ? found
    : Object.fromEntries(read.filter(([, value]) => value !== UNREADABLE && value !== undefined));
}

export const mapOf =
  <Value>(shape: Shape<Value>): Shape<Record<string, Value>> =>
  (found, tell) => {
    if (isRecord(found)) {
      const read = Object.entries(found).map(([name, entry]): [string, unknown] => [name, shape(entry, tell)]);
      return withFields(found, read) as Record<string, Value>;
    }
    tell();
    return UNREADABLE;
  };

type Fields<Value> = { [Name in keyof Value]-?: Shape<Value[Name]> };

/**
 * One field that cannot be read takes the record along, unless the field is `optional`. An earlier release may have written
 * fewer fields: only those in `needed` have to be there.
 */
export const record =
  <Value extends object>(fields: Fields<Value>, ...needed: (keyof Value)[]): Shape<Value> =>
  (found, tell) => {
    if (!isRecord(found) || needed.some((name) => !(name in found))) {
      tell();
      return UNREADABLE;
    }
    const read = readFields(found, fields, tell);
    for (const [name, { missing }] of Object.entries<Shape<unknown>>(fields))
      if (missing !== undefined && !(name in found)) read.push([name, missing]);
    return read.some(([, value]) => value === UNREADABLE) ? UNREADABLE : (withFields(found, read) as Value);
  };

/** A record whose fields are independent: only those that cannot be read are dropped. It has to name all of them. */
export const looseRecord =
  <Value extends object>(fields: Fields<NoInfer<Value>>): Shape<Partial<Value>> =>
  (found, tell) => {
    if (isRecord(found)) return withFields(found, readFields(found, fields, tell)) as Partial<Value>;
    tell();
    return UNREADABLE;
  };

const readFields = (found: Values, fields: object, tell: () => void) =>
  Object.entries(found).map(([name, value]): [string, unknown] => {
    const shape = Object.hasOwn(fields, name) && (fields as Record<string, Shape<unknown>>)[name];
    return [name, shape ? shape(value, tell) : value];
  });

/** A record of plain values and such records: what has another kind than in the example gets its value from there. */
export const like =
  <Value extends object>(example: Value): Shape<Value> =>
  (found, tell) => {
    if (!isRecord(found)) {
      tell();
      return example;
    }
    const read = Object.entries(found).map(([name, value]): [string, unknown] => {
      const wanted = (example as Values)[name];
      if (isRecord(wanted)) return [name, like(wanted)(value, tell)];
      const isUnset = wanted === undefined || wanted === null;
      if (isUnset ? typeof value !== "object" || value === null : typeof value === typeof wanted) return [name, value];
      // What was no number when it was saved has become null: no damage.
      if (value !== null) tell();
      return [name, wanted];
    });
    return withFields(found, read) as Value;
  };

/** The value as far as it can be read; undefined when nothing of it can. */
export function readAs<Value>(shape: Shape<Value>, found: unknown, tell: () => void = () => {}): Value | undefined {
  const value = shape(found, tell);
  return value === UNREADABLE ? undefined : value;
}
