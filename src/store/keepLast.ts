/**
 * Remembers, for each record, what was last made of it, and makes it anew only when one of the inputs is another one.
 * In a long list a single change then costs a single row, and the other rows stay the same objects.
 */
export function keepLast<Source extends object, Inputs extends unknown[], Made>(
  make: (source: Source, ...inputs: Inputs) => Made,
) {
  const last = new WeakMap<Source, { inputs: Inputs; made: Made }>();
  return (source: Source, ...inputs: Inputs): Made => {
    const known = last.get(source);
    if (known && inputs.every((input, at) => input === known.inputs[at])) return known.made;
    const made = make(source, ...inputs);
    last.set(source, { inputs, made });
    return made;
  };
}
