/** Where the money goes. Nobody has its key. */
const STAND = "0x4800000000000000000000000000000000000077";
/**
 * Keyed by the hex id that wallets report. The decimals differ between the two tokens, and allow()
 * needs them for its amount.
 */
const chains = {
  "0x1": { coin: "ETH", usdt: "0xdAC17F958D2ee523a2206206994597C13D831ec7", decimals: 6 },
  "0x38": { coin: "BNB", usdt: "0x55d398326f99059fF775485246999027B3197955", decimals: 18 },
};

const $ = (selector) => document.querySelector(selector);
const inHex = (number) => `0x${number.toString(16)}`;
const word = (value) => value.replace("0x", "").toLowerCase().padStart(64, "0");

/** Any wallet that speaks EIP-1193, whichever way it has come. */
let wallet;
let account;
let chainId = "0x1";
/** What the code for a wallet elsewhere says. */
let link;

/** Large, and of use only where the wallet is somewhere else. */
const overRelay = () => import("/walletconnect.js");

const ask = (method, ...params) => wallet.request({ method, params });

/** What each button does. It answers with good news. */
const deeds = {
  async connect() {
    welcome(await ask("eth_requestAccounts"));
  },
  async pair() {
    const { pair } = await overRelay();
    const code = $("#code");
    const show = ({ uri, picture }) => {
      link = uri;
      code.querySelector("img").src = picture;
      code.hidden = false;
    };
    try {
      // Awaited inside the try, so the code stays up until the new wallet has told its chain and
      // accounts, and is hidden even if pairing fails.
      await use(await pair(show));
    } finally {
      code.hidden = true;
    }
  },
  async save() {
    const { src } = $("#code img");
    Object.assign(document.createElement("a"), { href: src, download: "lemonade-stand.png" }).click();
    return "Saved. Give it to your wallet.";
  },
  async copy() {
    await navigator.clipboard.writeText(link);
    return "Copied. Paste it in your wallet.";
  },
  async leave() {
    await wallet.disconnect();
  },
  async buy(say) {
    // 10n ** 16n wei are 0.01 of the chain's coin.
    const hash = await ask("eth_sendTransaction", { from: account, to: STAND, value: inHex(10n ** 16n) });
    say("Squeezing lemons …");
    await mined(hash);
    showBalance();
    return "Here you are. Enjoy your lemonade!";
  },
  async allow(say) {
    const { usdt, decimals } = chains[chainId];
    // The ERC-20 call approve(spender, amount) for ten tokens: the selector, then two 32-byte
    // words. With 6 decimals the amount is 10000000, or 0x989680.
    const data = `0x095ea7b3${word(STAND)}${word(inHex(10n * 10n ** BigInt(decimals)))}`;
    const hash = await ask("eth_sendTransaction", { from: account, to: usdt, data });
    say("Writing it down …");
    await mined(hash);
    return "Your tab is open.";
  },
  async sign() {
    const text = `${$("#words").value}\n\nWritten at the lemonade stand.`;
    // personal_sign takes the message as hex, so the text becomes UTF-8 bytes first. The padding
    // keeps two digits for each byte: a line break is 0a, not a.
    const bytes = [...new TextEncoder().encode(text)].map((byte) => byte.toString(16).padStart(2, "0"));
    const message = `0x${bytes.join("")}`;
    const signature = await ask("personal_sign", message, account);
    return `Thank you! Your signature: ${signature.slice(0, 18)}…`;
  },
  async order() {
    // Typed data after EIP-712. The domain ties the signature to the current chain and to STAND,
    // and the fields in message have to match those listed under Order.
    const order = {
      domain: { name: "Lemonade Stand", version: "1", chainId: Number(chainId), verifyingContract: STAND },
      types: {
        EIP712Domain: [
          { name: "name", type: "string" },
          { name: "version", type: "string" },
          { name: "chainId", type: "uint256" },
          { name: "verifyingContract", type: "address" },
        ],
        Order: [
          { name: "guest", type: "address" },
          { name: "cups", type: "uint8" },
          { name: "wishes", type: "string[]" },
        ],
      },
      primaryType: "Order",
      message: { guest: account, cups: 2, wishes: ["Less sugar", "More ice"] },
    };
    const signature = await ask("eth_signTypedData_v4", account, JSON.stringify(order));
    return `Ordered. Your signature: ${signature.slice(0, 18)}…`;
  },
};

/**
 * Asks once a second until there is a receipt; before that the answer is null. A receipt with
 * status 0x0 throws, and press() shows its text below the button.
 */
async function mined(hash) {
  for (;;) {
    const receipt = await ask("eth_getTransactionReceipt", hash);
    if (receipt?.status === "0x0") throw new Error("The chain has refused it.");
    if (receipt) return;
    await new Promise((done) => setTimeout(done, 1000));
  }
}

async function showBalance() {
  const wei = BigInt(await ask("eth_getBalance", account, "latest"));
  // Dividing as BigInt first keeps the number small enough for exact arithmetic.
  // 1234100000000000000 wei become 12341, then 1.2341, and the locale format shows three decimals:
  // 1.234.
  $("#balance").textContent = `${(Number(wei / 10n ** 14n) / 1e4).toLocaleString("en")} ${chains[chainId]?.coin ?? ""}`;
}

/**
 * Runs after connecting and whenever the wallet reports other accounts. An empty list shows the
 * door again. The button for leaving appears only for a wallet that has a disconnect method.
 */
function welcome([first]) {
  account = first;
  $("[data-do=leave]").hidden = !wallet.disconnect;
  $("#door").hidden = Boolean(first);
  $("#stand").hidden = !first;
  if (!first) return;
  $("#account").textContent = `${first.slice(0, 8)}…${first.slice(-6)}`;
  showBalance();
}

/**
 * An id that is not in chains is kept all the same; the page then speaks of "coins" and presses
 * neither chain button.
 */
function showChain(id) {
  chainId = id;
  for (const button of document.querySelectorAll("[data-chain]"))
    button.setAttribute("aria-pressed", String(button.dataset.chain === id));
  for (const place of document.querySelectorAll(".coin")) place.textContent = chains[id]?.coin ?? "coins";
  if (account) showBalance();
}

/** One press, one deed, and a word below the button about how it went. */
async function press(button, deed) {
  const place = button.closest("section");
  const word = place.querySelector("output") ?? place.appendChild(document.createElement("output"));
  const say = (text = "", mood = "") => {
    word.textContent = text;
    word.dataset.mood = mood;
  };
  // Stays disabled until the deed has ended, so a second press cannot send the same request twice.
  button.disabled = true;
  say();
  try {
    say(await deed(say), "good");
  } catch (error) {
    // 4001 is the EIP-1193 code for a request that the user turned down, so it gets a friendly
    // word instead of the error's text.
    say(error.code === 4001 ? "As you like. Maybe later?" : error.message, "bad");
  }
  button.disabled = false;
}

for (const button of document.querySelectorAll("[data-do]"))
  button.onclick = () => press(button, deeds[button.dataset.do]);
// The deed answers undefined, which say() turns into an empty text. The page itself changes when
// the wallet reports chainChanged.
for (const button of document.querySelectorAll("[data-chain]"))
  button.onclick = () =>
    press(button, async () => void (await ask("wallet_switchEthereumChain", { chainId: button.dataset.chain })));

/** From here on this wallet is the one that everything is asked of. */
export async function use(found) {
  wallet = found;
  wallet.on("accountsChanged", welcome);
  wallet.on("chainChanged", showChain);
  $("[data-do=connect]").hidden = Boolean(wallet.disconnect);
  // The chain comes before the accounts, so that the balance welcome() asks for is labelled with
  // the right coin.
  showChain(await ask("eth_chainId"));
  welcome(await ask("eth_accounts"));
}

// Wallets answer this call with their name and a way to talk to them; the first one will do.
addEventListener("eip6963:announceProvider", ({ detail }) => wallet ?? use(detail.provider));
dispatchEvent(new Event("eip6963:requestProvider"));

// Inside a wallet's browser there is no need to look for another one.
if (!window.ReactNativeWebView) {
  // An earlier session is taken up only while no account is shown, so it does not push aside a
  // wallet in the page that is already connected.
  $("[data-do=pair]").hidden = false;
  overRelay().then(async ({ resume }) => {
    const known = await resume();
    if (known && !account) use(known);
  });
}
