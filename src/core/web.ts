/** The host of a URL without a leading "www."; the input itself when it is no URL. */
export function getDomain(url: string): string {
  try {
    return new URL(url).hostname.replace(/^www\./, "") || url;
  } catch {
    return url;
  }
}

// One reading for both: a host that a screen shows must be the one that the page was loaded from.
export const getHostName = getDomain;

/** A host, shortened to fit on a line. The end is kept: its owner can put anything before it. */
export const endOfHost = (host: string, most: number) => (host.length > most ? `…${host.slice(-most)}` : host);

/** Whether typed text is a web address and not something to search for. */
export function isValidHttpUrl(text: string): boolean {
  // No group repeats inside another: such a pattern takes forever on a long text that almost fits.
  const parts =
    /^(?:https?:\/\/)?([a-z\d.-]+)(?::\d+)?(?:\/[-a-z\d%_.~+/]*)?(?:\?[;&a-z\d%_.~+=-]*)?(?:#[-a-z\d_]*)?$/i.exec(text);
  const labels = parts?.[1]?.split(".") ?? [];
  if (labels.length === 4 && labels.every((label) => /^\d{1,3}$/.test(label))) return true;
  const wellFormed = labels.every(
    (label) => /^[a-z\d-]+$/i.test(label) && !label.startsWith("-") && !label.endsWith("-"),
  );
  return labels.length > 1 && wellFormed && /^[a-z]{2,}$/i.test(labels.at(-1) ?? "");
}

/** Of links that lead into this app: its own, and those to connect to a dapp. `app.json` lists them for phones. */
export const APP_SCHEMES = ["dazizuriv", "wc"];

/** Whether a page may open there: anything else could run in the app, or open another one. */
export function isWebAddress(url: string): boolean {
  try {
    return /^https?:$/.test(new URL(url).protocol);
  } catch {
    return false;
  }
}

/** Touch icons are large and never vector drawings, which not every platform can show. */
export const getDappLogo = (icons: string[]): string | undefined =>
  icons.find((icon) => icon.includes("apple-touch-icon")) ?? icons.find((icon) => !icon.includes(".svg")) ?? icons[0];

export const isImage = (url: string) => /\.(jpg|jpeg|png|webp|avif|gif|svg)$/.test(url);

export function nftMediaTypeFromMimeType(type: string): "image" | "video" | "audio" | "unknown" {
  return (["image", "video", "audio"] as const).find((kind) => type.includes(`${kind}/`)) ?? "unknown";
}

// Agreed names that nothing in the app calls

export const isWssRpc = (url: string) => /^wss?:\/\//i.test(url);

/** A page of its own around a piece of HTML. */
export const setHtml = (fragment: string) => `<!DOCTYPE html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>
* { font-family: Roboto; }
a { pointer-events: none; }
p { font-size: 19px; margin-left: -6px; }
</style>
</head>
<body>${fragment}</body>
</html>`;
