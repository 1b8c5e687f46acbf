/*
 * Reads a whole folder into memory and serves it over HTTP on 127.0.0.1. Each request's path is
 * decoded and looked up in a map that is filled once, so files added later stay unknown until
 * `serve` is called again. Compressed forms are made when first asked for and kept beside the
 * file's body.
 */
import { readdirSync, readFileSync } from "node:fs";
import { createServer } from "node:http";
import { extname, join, relative, sep } from "node:path";
import { brotliCompressSync, constants, gzipSync } from "node:zlib";

const types = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".jpg": "image/jpeg",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json",
  ".otf": "font/otf",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".ttf": "font/ttf",
  ".wasm": "application/wasm",
  ".webp": "image/webp",
  ".woff2": "font/woff2",
};
/**
 * These formats are compressed already, so another pass would cost time and save next to nothing.
 */
const isPacked = /\.(png|jpg|webp|woff2)$/;

// The page itself says which code may run; these are the things that only a server can say.
const headers = {
  "Content-Security-Policy": "frame-ancestors 'self'",
  "Cross-Origin-Opener-Policy": "same-origin-allow-popups",
  "Permissions-Policy": "camera=(self), geolocation=(), microphone=(), payment=(), usb=()",
  "Referrer-Policy": "no-referrer",
  "X-Content-Type-Options": "nosniff",
};

/** Serves a built app from memory, so that the folder may be built again meanwhile. */
export async function serve(folder, port = 0) {
  // Keys have the form of URL paths, also on Windows: `js\app.js` in the folder becomes
  // `/js/app.js`.
  const files = new Map(
    readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map((entry) => join(entry.parentPath, entry.name))
      .map((file) => [`/${relative(folder, file).replaceAll(sep, "/")}`, { body: readFileSync(file) }]),
  );

  const server = createServer((request, response) => {
    const path = readPath(request.url);
    const name = path === "/" ? "/index.html" : path;
    const file = files.get(name);
    if (!file) return response.writeHead(404, headers).end("Not here");

    const accepted = request.headers["accept-encoding"] ?? "";
    // Brotli goes before gzip: "gzip, deflate, br" gives "br". With an empty string the body goes
    // out as it is, without a Content-Encoding.
    const encoding = isPacked.test(name)
      ? ""
      : accepted.includes("br")
        ? "br"
        : accepted.includes("gzip")
          ? "gzip"
          : "";
    response.writeHead(200, {
      ...headers,
      "Content-Type": types[extname(name)] ?? "application/octet-stream",
      // Such names change with their content.
      "Cache-Control": /[.-][0-9a-f]{32}\./.test(name) ? "public, max-age=31536000, immutable" : "no-cache",
      Vary: "Accept-Encoding",
      ...(encoding && { "Content-Encoding": encoding }),
    });
    response.end(packed(file, encoding));
  });

  // With port 0 the system picks a free one, so the address can be read only once the server
  // listens. A port that is taken rejects the promise.
  await new Promise((done, fail) => server.once("error", fail).listen(port, "127.0.0.1", done));
  return { address: `http://127.0.0.1:${server.address().port}`, stop: () => server.close() };
}

function readPath(url) {
  try {
    // The base is there only because `URL` cannot parse a bare path. The query falls away:
    // `/a%20b.png?x=1` becomes `/a b.png`.
    return decodeURI(new URL(url, "http://app").pathname);
  } catch {
    return ""; // "/%" is nowhere, and no reason to stop serving.
  }
}

function packed(file, encoding) {
  if (encoding === "br") {
    // Quality 5 instead of Brotli's default of 11 keeps the first request short, as this call
    // blocks the server while it runs.
    file.br ??= brotliCompressSync(file.body, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } });
    return file.br;
  }
  if (encoding === "gzip") {
    file.gzip ??= gzipSync(file.body);
    return file.gzip;
  }
  return file.body;
}
