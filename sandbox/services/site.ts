/**
 * Serves one fixed HTML page with the terms and the privacy notice, and answers 404 for other
 * paths. The page is a constant, so nothing from the request gets into it.
 */
const privacy = `<!doctype html>
<html lang="en">
  <meta name="viewport" content="width=device-width">
  <title>Terms and privacy</title>
  <style>
    body { margin: 24px; font: 16px/1.5 system-ui, sans-serif; color: #242424 }
    h1 { font-size: 22px }
    h2 { font-size: 17px }
  </style>
  <h1>Terms and privacy</h1>
  <p>This page belongs to the sandbox. A published wallet shows its maker's own terms here.</p>
  <h2>What stays with you</h2>
  <p>Your recovery phrase, your keys and your passcode never leave this device.</p>
  <h2>What the sandbox sees</h2>
  <p>The addresses of your wallets and what they send. The coins in it are worth nothing.</p>
</html>`;

/** The maker's web site, as far as the app shows it. */
export function site(_request: Request, path: string) {
  // Only the end of the path counts, slash included, so a prefix before it does no harm.
  if (!path.endsWith("/privacy")) return new Response("Not found", { status: 404 });
  return new Response(privacy, { headers: { "Content-Type": "text/html; charset=utf-8" } });
}
