// Writes contract interfaces nearly as contracts do: "address owner". The EVM client's own parser would bring the whole client along.

interface Parameter {
  readonly name?: string;
  readonly type: string;
  readonly components?: readonly Parameter[];
}
type Given = string | Parameter;

type Read<Text> = Text extends `${infer Type} indexed ${infer Name}`
  ? { readonly type: Type; readonly name: Name; readonly indexed: true }
  : Text extends `${infer Type} ${infer Name}`
    ? { readonly type: Type; readonly name: Name }
    : Text extends string
      ? { readonly type: Text }
      : Text;
type ReadAll<Texts extends readonly Given[]> = { readonly [At in keyof Texts]: Read<Texts[At]> };

function readAll<const Texts extends readonly Given[]>(texts: Texts) {
  const read = (text: Given) => {
    if (typeof text !== "string") return text;
    const [type, ...rest] = text.split(" ");
    return { type, ...(rest.length && { name: rest.at(-1) }), ...(rest.length > 1 && { indexed: true }) };
  };
  return texts.map(read) as unknown as ReadAll<Texts>;
}

const callAs =
  <const Mutability extends "view" | "nonpayable" | "payable">(stateMutability: Mutability) =>
  <const Name extends string, const Inputs extends readonly Given[] = [], const Outputs extends readonly Given[] = []>(
    name: Name,
    inputs = [] as unknown as Inputs,
    ...outputs: Outputs
  ) =>
    ({ type: "function", name, stateMutability, inputs: readAll(inputs), outputs: readAll(outputs) }) as const;

/** Name, inputs and outputs of a call that only reads. */
export const view = callAs("view");
/** The same for one that changes something. */
export const act = callAs("nonpayable");
/** The same for one that also takes coins. */
export const pay = callAs("payable");

export const event = <const Name extends string, const Inputs extends readonly Given[]>(
  name: Name,
  ...inputs: Inputs
) => ({ type: "event", name, inputs: readAll(inputs) }) as const;

/** An input or output with several fields. */
export const record = <const Fields extends readonly Given[]>(name: string, ...fields: Fields) =>
  ({ type: "tuple", name, components: readAll(fields) }) as const;
