const logo =
  "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 360 360'><rect width='360' height='360' fill='%23fff'/>" +
  "<rect x='36' y='61' width='288' height='101' rx='50' fill='%23e6258b'/>" +
  "<rect x='130' y='61' width='101' height='245' rx='50' fill='%237b3fc4'/>" +
  "<path d='M130 162v-51a50 50 0 0 1 101 0v51z' fill='%23a2138c'/><circle cx='277' cy='111' r='24' fill='%23ffc15c'/></svg>";

/**
 * The wallet as a page sees it (EIP-1193), announced as today's pages look for it (EIP-6963). It runs in the page,
 * beside foreign code: plain text, without imports. It contains no secrets, and its messages are not trusted.
 */
export const inpageWeb3VYNProvider = `(function () {
  var channel = window.ReactNativeWebView;
  if (!channel || window.__walletHears) return;
  var bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6] & 15) | 64;
  bytes[8] = (bytes[8] & 63) | 128;
  var uuid = Array.prototype.map.call(bytes, function (byte, at) {
    return ([4, 6, 8, 10].indexOf(at) < 0 ? "" : "-") + (byte + 256).toString(16).slice(1);
  }).join("");

  var open = {}, listeners = {}, count = 0, accounts = [];
  var emit = function (name, value) {
    (listeners[name] || []).slice().forEach(function (listener) {
      try { listener.call(provider, value); } catch (error) { setTimeout(function () { throw error; }); }
    });
  };
  var failure = function (code, message, data) {
    var error = new Error(message);
    error.code = code;
    if (data !== undefined) error.data = data;
    return error;
  };
  // Pages compare accounts letter by letter, and expect small ones.
  var small = function (list) { return list.map(function (account) { return account.toLowerCase(); }); };
  var setAccounts = function (list) {
    if (String(list) === String(accounts)) return;
    accounts = list;
    provider.selectedAddress = list[0] || null;
    emit("accountsChanged", list.slice());
  };
  var setChain = function (id) {
    var isFirst = provider.chainId === null, next = "0x" + Number(id).toString(16);
    if (next === provider.chainId) return;
    provider.chainId = next;
    provider.networkVersion = String(Number(id));
    if (isFirst) emit("connect", { chainId: next });
    else { emit("chainChanged", next); emit("networkChanged", provider.networkVersion); }
  };

  var forAccounts = ["eth_requestAccounts", "wallet_requestPermissions"];
  var ask = function (method, params) {
    return new Promise(function (done, fail) {
      // No number of another page: after a reload the answers to the page before may still arrive here.
      var message = { name: uuid, messageId: uuid + " " + ++count };
      if (forAccounts.indexOf(method) >= 0) { message.type = "api-request"; message.permission = "web3"; }
      else {
        var typed = /^eth_signTypedData/.test(method) && params && typeof params[1] === "object";
        if (typed) params = [params[0], JSON.stringify(params[1])];
        // An agreed word, for payments too.
        message.type = "web3-send-async-read-only";
        message.payload = { method: method, params: params || [] };
      }
      open[message.messageId] = { done: done, fail: fail, method: method };
      channel.postMessage(JSON.stringify(message));
    });
  };
  var hear = function (text) {
    var answer = JSON.parse(text), asked = open[answer.messageId], data = answer.data;
    delete open[answer.messageId];
    if (answer.type === "update-accounts") return setAccounts(small(data));
    if (answer.type === "update-chain-id") {
      var hasSwitched = answer.isAllowed !== false;
      if (hasSwitched) setChain(data);
      // The app also moves pages without their asking.
      if (!asked) return;
      return hasSwitched ? asked.done(null) : asked.fail(failure(4902, "Unrecognized chain. The wallet does not have it."));
    }
    if (answer.chainId) setChain(answer.chainId);
    if (!asked) return;
    if (answer.isAllowed === false) {
      var why = answer.error || { code: 4001, message: "User rejected the request." };
      return asked.fail(failure(why.code, why.message, why.data));
    }
    if (answer.permission || asked.method === "eth_accounts") { data = small(data); setAccounts(data); }
    asked.done(asked.method === "wallet_requestPermissions"
      ? [{ parentCapability: "eth_accounts", caveats: [{ type: "restrictReturnedAccounts", value: data }] }]
      : data);
  };

  var inForm = function (call, asking) {
    return asking.then(function (result) { return { id: call.id, jsonrpc: "2.0", result: result }; });
  };
  var provider = {
    isVYN: true, chainId: null, networkVersion: null, selectedAddress: null,
    isConnected: function () { return provider.chainId !== null; },
    request: function (call) {
      if (!call || typeof call.method !== "string" || !call.method) return Promise.reject(failure(-32600, "Invalid request"));
      return ask(call.method, call.params);
    },
    enable: function () { return ask("eth_requestAccounts"); },
    send: function (call, more) {
      if (typeof call === "string") return inForm({}, ask(call, more));
      return typeof more === "function" ? provider.sendAsync(call, more) : inForm(call, ask(call.method, call.params));
    },
    sendAsync: function (call, back) {
      var one = function (each) { return inForm(each, ask(each.method, each.params)); };
      (Array.isArray(call) ? Promise.all(call.map(one)) : one(call)).then(
        function (answer) { back(null, answer); },
        function (error) { back(error); }
      );
    },
    on: function (name, listener) { (listeners[name] = listeners[name] || []).push(listener); return provider; },
    once: function (name, listener) {
      var first = function (value) { provider.removeListener(name, first); listener.call(provider, value); };
      return provider.on(name, first);
    },
    removeListener: function (name, listener) {
      listeners[name] = (listeners[name] || []).filter(function (known) { return known !== listener; });
      return provider;
    },
    removeAllListeners: function (name) { if (name) delete listeners[name]; else listeners = {}; return provider; }
  };
  provider.addListener = provider.on;
  provider.off = provider.removeListener;

  // Some web views do not allow new properties on their channel.
  window.__walletHears = hear;
  try { channel.onMessage = hear; } catch (error) {}
  try { Object.defineProperty(window, "ethereum", { value: provider, configurable: true, writable: true }); } catch (error) {}

  var info = Object.freeze({
    uuid: uuid, name: "Tazmi Wallet", rdns: "app.tazmi.wallet", icon: "data:image/svg+xml,${logo.replaceAll('"', "'")}"
  });
  var announce = function () {
    var detail = Object.freeze({ info: info, provider: provider });
    window.dispatchEvent(new CustomEvent("eip6963:announceProvider", { detail: detail }));
  };
  window.addEventListener("eip6963:requestProvider", announce);
  announce();
  // Where the page's own scripts were quicker, they wait for this.
  window.dispatchEvent(new Event("ethereum#initialized"));
  ask("eth_chainId").catch(function () {});
  ask("eth_accounts").catch(function () {});
})();`;

/** A text inside a script. Two signs that a text may have would end the line there. */
const quoted = (text: string) =>
  JSON.stringify(text).replace(/[\u2028\u2029]/g, (sign) => `\\u${sign.charCodeAt(0).toString(16)}`);

/** Hands an answer, as JSON, to the provider in the page. */
export const JS_POST_MESSAGE_TO_PROVIDER = (json: string) =>
  `(function () { try { (window.ReactNativeWebView.onMessage || window.__walletHears)(${quoted(json)}); } catch (error) {} })();`;
