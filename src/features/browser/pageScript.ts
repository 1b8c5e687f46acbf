import { inpageWeb3VYNProvider } from "./pageProvider";
import { JS_WEBVIEW_URL } from "./urlListener";

/** What runs in every page before its own scripts: the wallet's provider, and the listener for its moves. */
export const PAGE_SCRIPT = `${inpageWeb3VYNProvider}${JS_WEBVIEW_URL}`;
