/** Reads JSON with its numbers as the texts that they were written in. What is no JSON comes back as it is. */
export function exactJson(text: string) {
  const quoted = text.replace(/"(?:[^"\\]|\\.)*"|-?\d[\d.eE+-]*/g, (part) => (part[0] === '"' ? part : `"${part}"`));
  try {
    return JSON.parse(quoted);
  } catch {
    return text;
  }
}
