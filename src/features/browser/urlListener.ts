/**
 * Tells the app where a page is, and after each move how high it is. It runs in the page, beside foreign code: plain
 * text, without imports.
 */
export const SPA_urlChangeListener = `(function () {
  var channel = window.ReactNativeWebView;
  if (!channel || window.__urlListener) return;
  window.__urlListener = true;
  var post = function (type, payload) { channel.postMessage(JSON.stringify({ type: type, payload: payload })); };
  var meta = function (selector) { var found = document.querySelector(selector); return found && found.content; };
  var icon = function () {
    var links = document.querySelectorAll('link[rel="icon"], link[rel="shortcut icon"]');
    return links.length ? links[links.length - 1].href : undefined;
  };
  var height = function () {
    var page = document.documentElement, body = document.body || page;
    return Math.max(page.clientHeight, page.scrollHeight, body.clientHeight, body.scrollHeight);
  };
  var report = function () {
    var title = meta('head meta[property="og:site_name"]') || meta('head meta[name="title"]') || document.title;
    post("NAV_CHANGE", { url: location.href, title: title, icon: icon() });
    setTimeout(function () { post("GET_HEIGHT", { height: height() }); }, 500);
  };
  ["pushState", "replaceState"].forEach(function (name) {
    var own = history[name];
    history[name] = function () {
      var answer = own.apply(history, arguments);
      setTimeout(report, 100);
      return answer;
    };
  });
  window.onpopstate = report;
  window.addEventListener("load", report);
  post("NAV_CHANGE", { url: location.href, title: document.title, icon: icon() });
})();`;

export const JS_WEBVIEW_URL = `\n${SPA_urlChangeListener}\n`;

export interface PageReport {
  url: string;
  title?: string;
  icon?: string;
}

/** The address that a page reports; undefined for any other message. */
export function readReport(text: string): PageReport | undefined {
  try {
    const { type, name, payload } = JSON.parse(text);
    if (name || type !== "NAV_CHANGE" || typeof payload?.url !== "string" || !payload.url) return undefined;
    const some = (value: unknown) => (typeof value === "string" ? value : undefined);
    return { url: payload.url, title: some(payload.title), icon: some(payload.icon) };
  } catch {
    return undefined;
  }
}
