/** Which features each version of the app shows. Versions that were never published are unknown. */
const versions: Record<string, Record<"m" | "s" | "d" | "p", boolean>> = {
  "1.0.0": { m: true, s: true, d: true, p: true },
};

export function flags(_request: Request, path: string) {
  const data = versions[path.replace("config/", "")];
  return data ? Response.json({ data }) : new Response("Unknown version", { status: 404 });
}
