/*
 * Answers a request with an HTML page that holds a search form and the catalogue entries matching
 * the `q` parameter. The words come out of the address, filter `dapps`, and go with the matches
 * into `page`, which builds the whole document as one string. The form names no action, so sending
 * it loads the same address again with a new `q`.
 */
import { SPA_urlChangeListener } from "~/features/browser/urlListener";
import { frameChannel } from "../pages/channel";
import { dapps } from "./app";

/**
 * Double quotes are replaced too, because the result also stands inside attributes: `"` becomes
 * `&#34;`. Single quotes stay as they are, so such attributes have to be written with double
 * quotes.
 */
const plain = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const page = (words: string, found: typeof dapps) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>${words ? `${plain(words)} - Search` : "Search"}</title>
  <script>${frameChannel}\n${SPA_urlChangeListener}</script>
  <style>
    body { margin: 24px; font: 16px/1.5 system-ui, sans-serif; color: #242424 }
    h1 { font-size: 22px; text-align: center }
    input { box-sizing: border-box; width: 100%; padding: 12px 18px; font: inherit; border: 1px solid #bbb; border-radius: 24px }
    li { margin: 16px 0 }
    ul { list-style: none; padding: 0 }
    a { color: #3f2bd6; font-weight: 600 }
    small { display: block; color: #555 }
  </style>
  <h1>Search the sandbox</h1>
  <form><input name="q" type="search" aria-label="Search" placeholder="What are you looking for?" value="${plain(words)}"></form>
  <ul>${found
    .map(
      ({ name, description, url }) =>
        `<li><a href="${plain(url)}">${plain(name)}</a><small>${plain(description)}</small></li>`,
    )
    .join("")}</ul>
  ${found.length ? "" : `<p>Nothing here goes by that name. The sandbox's web is small.</p>`}
</html>`;

/** The search engine, and with it the page that a new tab shows. It knows the catalogue and nothing else. */
export function search(request: Request) {
  const words = new URL(request.url).searchParams.get("q")?.trim() ?? "";
  // An empty query is contained in any text, so a new tab lists the whole catalogue. A dapp's
  // values are joined first, so words from its address match as well as its name.
  const found = dapps.filter((dapp) => Object.values(dapp).join(" ").toLowerCase().includes(words.toLowerCase()));
  return new Response(page(words, found), { headers: { "Content-Type": "text/html; charset=utf-8" } });
}
