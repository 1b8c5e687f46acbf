const titles: Record<string, string> = {
  castles: "Sand Castle",
  passes: "Beach Pass",
  bottles: "Bottle Post",
  shells: "Sea Shell",
};

/** A beach at some hour of the day; each number has its own. */
function draw(number: number) {
  const hue = (number * 47) % 360;
  const [sunX, sunY] = [80 + ((number * 83) % 240), 90 + ((number * 31) % 90)];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">
  <defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(${hue} 70% 45%)"/><stop offset="1" stop-color="hsl(${hue + 40} 85% 80%)"/></linearGradient></defs>
  <rect width="400" height="400" fill="url(#sky)"/><circle cx="${sunX}" cy="${sunY}" r="36" fill="#fff6d5"/>
  <path d="M0 250h400v150H0z" fill="hsl(${hue + 180} 45% 40%)"/><path d="M0 320q120-50 220-10t180-20v110H0z" fill="#e9c98f"/>
  <path d="M130 330v-70h20v16h20v-16h60v16h20v-16h20v70z" fill="#c99f5d"/><path d="M190 330v-24a10 10 0 0 1 20 0v24z" fill="#7a5a2c"/>
  <path d="M200 260v-50l36 14-36 14" fill="hsl(${hue + 200} 80% 50%)"/></svg>`;
}

/** The hosts of NFTs, on the web and on IPFS: a description in JSON for each piece, and its picture. */
export function gallery(request: Request, path: string) {
  const [, collection = "", written = "", ending] = /^(\w+)\/([\da-f]+)\.(json|svg)$/.exec(path) ?? [];
  const title = titles[collection];
  if (!title) return new Response("Not found", { status: 404 });
  // Editions are asked for by 64 hexadecimal digits, single pieces by their number.
  const number = Number(written.length === 64 ? `0x${written}` : written);
  const kept = { "Cache-Control": "public, max-age=31536000, immutable" };
  if (ending === "svg") return new Response(draw(number), { headers: { ...kept, "Content-Type": "image/svg+xml" } });
  const image = request.url.includes("/ipfs/")
    ? `ipfs://${collection}/${written}.svg`
    : request.url.replace(/json$/, "svg");
  const description = "A day at the beach, kept for ever. It belongs to the sandbox and is worth nothing.";
  return Response.json({ name: `${title} #${number}`, description, image }, { headers: kept });
}
