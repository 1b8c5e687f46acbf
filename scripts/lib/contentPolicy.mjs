/*
 * Writes a Content-Security-Policy into a page's head, admitting its inline scripts by their
 * hashes. It has to be the last change to a page, because an inline script altered afterwards no
 * longer matches its hash.
 */
import { createHash } from "node:crypto";

/** Only this build's own code runs, wherever the folder is served. Nodes, prices, pictures and dapps may be anywhere. */
export function withPolicy(page) {
  // Scripts with a `src` do not match this pattern; 'self' covers those of the same origin.
  const inline = [...page.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(
    ([, code]) => `'sha256-${createHash("sha256").update(code).digest("base64")}'`,
  );
  const outside = "https: http://127.0.0.1:*";
  const localDapps = "http://*.localhost:*";
  const policy = [
    "default-src 'none'",
    `script-src 'self' ${inline.join(" ")}`,
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    `img-src 'self' data: blob: ${outside} ${localDapps}`,
    `media-src 'self' data: blob: ${outside}`,
    `connect-src 'self' data: blob: wss: ws://127.0.0.1:* ${outside} ${localDapps}`,
    `frame-src 'self' ${outside} ${localDapps}`,
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
  // Directly after `<head>`, since a policy in a meta tag does not govern what precedes it.
  return page.replace("<head>", `<head>\n    <meta http-equiv="Content-Security-Policy" content="${policy}" />`);
}
