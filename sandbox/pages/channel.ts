/**
 * What a phone's web view gives to every page, for the browser build: there a page has to bring it along. The pages of the
 * sandbox do.
 */
export const frameChannel = `(function () {
  if (parent === window || window.ReactNativeWebView) return;
  var home = null;
  // Private windows give a foreign frame no storage at all, and many pages break on that.
  ["localStorage", "sessionStorage"].forEach(function (name) {
    try { window[name].length; } catch (e) {
      var kept = {};
      Object.defineProperty(window, name, { value: {
        getItem: function (k) { return k in kept ? kept[k] : null; },
        setItem: function (k, v) { kept[k] = String(v); },
        removeItem: function (k) { delete kept[k]; },
        clear: function () { kept = {}; },
        key: function (i) { return Object.keys(kept)[i] || null; }
      } });
    }
  });
  window.ReactNativeWebView = {
    postMessage: function (data) { parent.postMessage({ page: location.href, data: data }, home || "*"); }
  };
  addEventListener("message", function (event) {
    var isApp = event.source === parent && /^http:\\/\\/(127\\.0\\.0\\.1|localhost)(:\\d+)?$/.test(event.origin);
    if (!isApp || !event.data || typeof event.data.run !== "string") return;
    home = event.origin;
    new Function(event.data.run)();
  });
})();`;
