/** JSON of a value that must never fail to be saved: a stray big integer becomes its text. */
function toJson(value: unknown): string | undefined {
  try {
    return JSON.stringify(value);
  } catch {
    return JSON.stringify(value, (_key, part) => (typeof part === "bigint" ? part.toString() : part));
  }
}

/**
 * Turns slices into one JSON text. It remembers the text of every field and writes anew only what has changed since
 * the last call, so a new price does not cost the whole history.
 */
export function createEncoder(leaveOut: ReadonlySet<string>) {
  const known = new Map<string, { value: unknown; text: string | undefined }>();

  function encodeField(path: string, value: unknown) {
    const last = known.get(path);
    if (last && last.value === value) return last.text;
    const text = toJson(value);
    known.set(path, { value, text });
    return text;
  }

  return (version: number, slices: Record<string, object>) => {
    // Joined once at the end: each further copy of a long history costs as much as writing it.
    const parts = [`{"version":${version}`];
    for (const [slice, fields] of Object.entries(slices)) {
      parts.push(`,${JSON.stringify(slice)}:{`);
      let comma = "";
      for (const [field, value] of Object.entries(fields)) {
        const path = `${slice}.${field}`;
        const text = leaveOut.has(path) ? undefined : encodeField(path, value);
        if (text === undefined) continue;
        parts.push(comma, JSON.stringify(field), ":", text);
        comma = ",";
      }
      parts.push("}");
    }
    parts.push("}");
    return parts.join("");
  };
}
