type LoadBundle = (path: string) => Promise<void>;
const bundler = globalThis as unknown as { __loadBundleAsync: LoadBundle };

const run = (address: string) =>
  new Promise<void>((done, fail) => {
    const script = document.createElement("script");
    script.onload = () => done();
    script.onerror = () => {
      script.remove();
      fail(new Error("The app's code did not arrive"));
    };
    script.src = address;
    document.head.append(script);
  });

/**
 * Runs the code that the first screen shares with later parts of the app. The build names it in the page, so that it is
 * on its way early. What only later parts share arrives with the first of them.
 */
export async function loadShared() {
  const link = document.querySelector<HTMLLinkElement>("link#shared");
  if (!link) return; // development
  await run(link.href);

  const loadBundle = bundler.__loadBundleAsync;
  let isFirst = true;
  let later: Promise<void> | undefined;
  bundler.__loadBundleAsync = async (path) => {
    if (isFirst) isFirst = false;
    else {
      later ??= run(link.dataset.later ?? "");
      await later.catch((error) => {
        later = undefined; // the next part tries again
        throw error;
      });
    }
    return loadBundle(path);
  };
}
