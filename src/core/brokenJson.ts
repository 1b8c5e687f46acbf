const plain = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*|true|false|null/sy;

/**
 * Reads JSON that may be cut off or have a hole: what stands before the fault is answered, with all brackets closed there.
 * `end` is the place of the fault, or where the value ends.
 */
export function readBrokenJson(text: string, start = 0): { value: unknown; end: number } {
  let at = start;
  let isBroken = false;
  const skip = () => {
    while (/\s/.test(text[at] ?? "")) at++;
  };
  const takes = (sign: string) => {
    skip();
    if (text[at] !== sign) return false;
    at++;
    return true;
  };

  function readPlain(): unknown {
    plain.lastIndex = at;
    const [found] = plain.exec(text) ?? [];
    try {
      // What ends with the text may have gone on: half a number is another number.
      if (found !== undefined && at + found.length < text.length) {
        const value = JSON.parse(found);
        at += found.length;
        return value;
      }
    } catch {}
    isBroken = true;
  }

  function readList(): unknown[] {
    const list: unknown[] = [];
    if (takes("]")) return list;
    do {
      const entry = read();
      if (entry !== undefined) list.push(entry);
    } while (!isBroken && takes(","));
    if (!isBroken && !takes("]")) isBroken = true;
    return list;
  }

  function readRecord(): object {
    const fields: [string, unknown][] = [];
    if (takes("}")) return {};
    do {
      skip();
      const name = readPlain();
      if (isBroken || typeof name !== "string" || !takes(":")) isBroken = true;
      else {
        const value = read();
        if (value !== undefined) fields.push([name, value]);
      }
    } while (!isBroken && takes(","));
    if (!isBroken && !takes("}")) isBroken = true;
    return Object.fromEntries(fields);
  }

  function read(): unknown {
    if (takes("{")) return readRecord();
    if (takes("[")) return readList();
    return readPlain();
  }

  const value = read();
  return { value, end: at };
}

/**
 * Reads the objects of a JSON list that may be cut off or damaged. After each damaged place it goes on with the next object,
 * which may be a part of the damaged one: the caller checks what it gets.
 */
export function readBrokenList(text: string): unknown[] {
  const found: unknown[] = [];
  for (let at = text.indexOf("{"); at >= 0; ) {
    const { value, end } = readBrokenJson(text, at);
    found.push(value);
    at = text.indexOf("{", Math.max(end, at + 1));
  }
  return found;
}
