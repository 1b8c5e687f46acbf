/** A part of the app is a file, or a module that other parts bring, too. */
type LoadBundle = (part: string | number) => Promise<void>;

/** Set by the bundler and by the build: how a part of the app is loaded, and which shared pieces each part needs. */
const bundler = globalThis as unknown as { __loadBundleAsync: LoadBundle; __needs: Record<string, string[]> };

const arrived = new Map<string, Promise<void>>();

const runOnce = (address: string) =>
  new Promise<void>((done, fail) => {
    const script = document.createElement("script");
    script.onload = () => done();
    script.onerror = () => {
      script.remove();
      fail(new Error("The app's code did not arrive"));
    };
    // Fetched side by side, but run in the order in which they were asked for.
    script.async = false;
    script.src = address;
    document.head.append(script);
  });

function run(address: string) {
  const known = arrived.get(address);
  if (known) return known;
  const arriving = runOnce(address)
    // A line has its bad moments, and without one of its parts a wallet could not pay until the next start.
    .catch(() => new Promise((done) => setTimeout(done, 1000)).then(() => runOnce(address)))
    .catch((error) => {
      arrived.delete(address); // the next one who needs it tries again
      throw error;
    });
  arrived.set(address, arriving);
  return arriving;
}

/**
 * Runs the code of the first screen. The build names it in the page, so that it is on its way early. From then on each
 * part brings the shared pieces that it needs.
 */
export async function loadShared() {
  const link = document.querySelector<HTMLLinkElement>("link#shared");
  if (!link) return; // development
  await run(link.href);

  bundler.__loadBundleAsync = async (part) => {
    const pieces = bundler.__needs[part];
    if (!pieces) return; // it came with the first screen
    if (typeof part === "number") return void (await Promise.all(pieces.map(run)));
    // On its way beside its pieces, but run after them. As soon as a part is loaded, the bundler runs its modules on
    // request, and one that lacks a shared piece then fails for good.
    fetchAhead(part);
    await Promise.all(pieces.map(run));
    await run(part);
  };
}

function fetchAhead(address: string) {
  if (arrived.has(address)) return;
  const link = document.createElement("link");
  Object.assign(link, { rel: "preload", as: "script", href: address });
  document.head.append(link);
}
