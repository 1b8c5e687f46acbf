import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import type { Page } from "@playwright/test";
import { sandboxDapp } from "~/platform/config/sandbox";
import type { App } from "./app";

/** The page in the wallet's browser. */
export const pageIn = (page: Page) => page.frameLocator("iframe").last();

/** From the Wallet tab to a page in the wallet's browser. */
export async function opensPage(app: App, address: string) {
  await app.taps("Browser");
  await app.taps("Search D-Apps/Urls");
  await app.page.getByPlaceholder("Search D-Apps/Urls").fill(address);
  await app.page.keyboard.press("Enter");
}

export async function opensDapp(app: App, name: string) {
  await opensPage(app, sandboxDapp(name));
  // The runner does not see that the whole page still slides in, and would press beside its buttons.
  await app.waitsFor(app.page.locator("iframe").last());
}

/** The sheet on which a page asks for something. */
export const request = (page: Page, title: string) => page.getByRole("dialog", { name: title });

/** A site of somebody's own, outside of the sandbox. */
export async function openSite(html: string, wantedPort = 0) {
  const server = createServer((_request, response) => response.setHeader("Content-Type", "text/html").end(html));
  await new Promise<void>((done) => server.listen(wantedPort, "127.0.0.1", done));
  const { port } = server.address() as AddressInfo;
  const close = () => {
    server.closeAllConnections();
    server.close();
  };
  return { address: `http://evil.localhost:${port}/`, port, close };
}
