/** Where the round record of a game has its times and its result: the two contracts differ there. */
const games = {
  BNB: {
    address: "0x5600000000000000000000000000000000000004",
    places: { start: 10, waiting: 17, lock: 11, close: 12, isKnown: 13 },
  },
  VUZ: {
    address: "0x5600000000000000000000000000000000000005",
    places: { start: 10, waiting: 11, lock: 12, close: 13, isKnown: 14 },
  },
};
/**
 * Function selectors, four bytes each; read() appends the arguments to them as 32-byte words.
 */
const calls = { currentEpoch: "0x76671808", rounds: "0x8c65c81f", ledger: "0x7285c58b", prices: "0x1485d256" };
/**
 * Seconds between two chart points, and how many points: 41 points have 40 gaps, so the curve
 * spans 120 seconds.
 */
const CHART = { step: 3, count: 41 };

const $ = (selector) => document.querySelector(selector);
/**
 * One ABI word of 64 hex digits. A string must be 0x hex and only loses its prefix; a number is
 * converted first, so 41 ends in 29.
 */
const word = (value) => (typeof value === "string" ? value.slice(2) : value.toString(16)).padStart(64, "0");
const now = () => Date.now() / 1000;

let coin = "BNB";
let wallet;
let account;
/**
 * The newest round, replaced by each reading that succeeds. It is undefined until the first one,
 * which is why showTime checks for it.
 */
let round;

/** Reads from the chain itself: somebody without a wallet may watch, too. Answers lists of whole numbers. */
async function read(...questions) {
  // All questions travel in one batch. Callers match answers to questions by position, so the node
  // has to answer in the order asked.
  const body = questions.map(([name, ...values], id) => {
    const data = calls[name] + values.map(word).join("");
    return { jsonrpc: "2.0", id, method: "eth_call", params: [{ to: games[coin].address, data }, "latest"] };
  });
  const node = `http://127.0.0.1:${location.port}/rpc/56`;
  const answers = await (await fetch(node, { method: "POST", body: JSON.stringify(body) })).json();
  // Cuts each result into 32-byte words. A result without any makes this throw, and refresh then
  // drops the whole reading.
  return answers.map(({ result }) =>
    result
      .slice(2)
      .match(/.{64}/g)
      .map((text) => BigInt(`0x${text}`)),
  );
}

/**
 * The first eight words lie alike in both contracts; the rest are picked by the chosen game's
 * places. Those become plain numbers to compare with now(), and isKnown becomes 0 or 1, while
 * prices and sums stay BigInt.
 */
function roundOf(words) {
  const { places } = games[coin];
  const times = Object.fromEntries(Object.entries(places).map(([name, place]) => [name, Number(words[place])]));
  const [epoch, lockPrice, closePrice, ticketPrice, bulls, bears, base, reward] = words;
  return { epoch, lockPrice, closePrice, ticketPrice, bulls, bears, base, reward, ...times };
}

/**
 * The outer Number drops trailing zeros: 1500000000000000000 units become 1.5 and not 1.5000.
 */
const amount = (units) => `${Number((Number(units) / 1e18).toFixed(4))} ${coin}`;
const dollars = (price) => `$${(Number(price) / 1e10).toFixed(2)}`;
const tickets = ([bulls, bears]) =>
  [bulls && `${bulls} LONG`, bears && `${bears} SHORT`].filter(Boolean).join(" and ") || "None in this round yet.";

const directionOf = ({ isKnown, lockPrice, closePrice }) => {
  if (!isKnown) return ["No result", "chip"];
  if (closePrice === lockPrice) return ["Draw", "chip"];
  return closePrice > lockPrice ? ["Up", "long"] : ["Down", "short"];
};

/** What a finished round has brought to whoever looks at the page. */
function outcome(ended, [bulls, bears, price, isPaid] = []) {
  // Without an account there is no entry, so the fields are undefined and the cell stays empty.
  if (!bulls && !bears) return "";
  const done = isPaid ? "" : " to claim";
  // Stakes come back when a known result has a base of zero, or when there is still no result 30
  // seconds after the close. Two LONG and one SHORT at 1e16 units each read as 0.03 back.
  if (ended.isKnown ? !ended.base : now() > ended.close + 30) return `${amount((bulls + bears) * price)} back${done}`;
  if (!ended.isKnown) return "Waiting";
  const won = ended.closePrice > ended.lockPrice ? bulls : bears;
  // Multiplies before dividing, because BigInt division drops the remainder. Two winning tickets
  // at 1e16, with a reward of 9.7e16 and a base of 5e16, give 3.88e16 units, shown as 0.0388.
  return won ? `Won ${amount((won * price * ended.reward) / ended.base)}${done}` : "Lost";
}

function row(ended, entry) {
  const item = document.createElement("li");
  const [text, look] = directionOf(ended);
  const parts = [
    ["strong", `#${ended.epoch}`],
    ["span", text, look],
    ["span", outcome(ended, entry)],
  ];
  for (const [tag, content, className = ""] of parts)
    item.append(Object.assign(document.createElement(tag), { textContent: content, className }));
  return item;
}

function draw(prices) {
  // Math.min and Math.max refuse BigInt, so a reduce finds the least price for side 0 and the
  // greatest for side 1.
  const [least, most] = [prices, prices].map((all, side) => all.reduce((a, b) => (a < b === !side ? a : b)));
  // The greatest price lies at y 10 and the least at y 80. When all are equal, 1n avoids a
  // division by zero and the curve runs flat at 80.
  const height = (price) => 80 - (70 * Number(price - least)) / Number(most - least || 1n);
  const width = 300 / (prices.length - 1);
  $("#curve").setAttribute("points", prices.map((price, at) => `${at * width},${height(price)}`).join(" "));
  const isLocked = round.lockPrice && round.lockPrice >= least && round.lockPrice <= most;
  $("#lock").setAttribute("d", isLocked ? `M0 ${height(round.lockPrice)}H300` : "");
  $("#price").textContent = dollars(prices.at(-1));
}

/** The clock runs on between two readings. */
function showTime() {
  if (!round) return;
  const phases = [
    [round.waiting, "Tickets on sale"],
    [round.lock, "Sale has ended"],
    [round.close, "Price is locked"],
    [Number.POSITIVE_INFINITY, "Next round comes"],
  ];
  // The entry at infinity makes sure that a phase is found. After the close the time left is no
  // longer positive and shows as nothing; 65.2 seconds before the end it reads 1:06.
  const [end, name] = phases.find(([time]) => now() < time);
  const left = Math.ceil(Math.min(end, round.close) - now());
  $("#phase").textContent = name;
  $("#left").textContent = left > 0 ? `${Math.floor(left / 60)}:${String(left % 60).padStart(2, "0")}` : "";
  const share = Math.min((now() - round.start) / (round.close - round.start), 1);
  $("#done").style.width = `${100 * share}%`;
}

async function look() {
  // Notes the choice before the first wait, so that a late answer cannot be drawn under another
  // coin or account.
  const asked = [coin, account].join();
  const [[epoch]] = await read(["currentEpoch"]);
  const epochs = [0n, 1n, 2n, 3n, 4n, 5n].map((back) => epoch - back);
  const from = Math.floor(now()) - CHART.step * (CHART.count - 1);
  const answers = await read(
    ["prices", from, CHART.step, CHART.count],
    ...epochs.map((number) => ["rounds", number]),
    ...(account ? epochs.map((number) => ["ledger", number, account]) : []),
  );
  // Somebody has turned to the other game meanwhile, or to another account.
  if (asked !== [coin, account].join()) return;

  // The prices come as an ABI array, whose first two words are its offset and length. After them
  // lie six rounds, newest first, and six ledger entries in the same order if there is an account;
  // otherwise mine stays undefined.
  const [[, , ...prices], ...records] = answers;
  const [current, ...ended] = records.slice(0, epochs.length).map(roundOf);
  const [mine, ...before] = records.slice(epochs.length);
  round = current;
  draw(prices);
  showTime();
  const { bulls, bears, ticketPrice } = round;
  // The whole pool over one side's tickets, less three percent: with 3 LONG and 1 SHORT, LONG pays
  // ×1.29 and SHORT ×3.88. An empty side shows nothing, which also avoids dividing by zero.
  const pays = (side) => (side ? `pays ×${((Number(bulls + bears) / Number(side)) * 0.97).toFixed(2)}` : "");
  $("#epoch").textContent = `#${epoch}`;
  $("#bulls").textContent = bulls;
  $("#bears").textContent = bears;
  $("#bullPay").textContent = pays(bulls);
  $("#bearPay").textContent = pays(bears);
  $("#cost").textContent = `A ticket costs ${amount(ticketPrice)}.`;
  if (mine) $("#mine").textContent = tickets(mine);
  $("#last").replaceChildren(...ended.map((one, at) => row(one, before[at])));
}

// A node that does not answer leaves the page as it is; the next reading comes soon.
const refresh = () => look().catch(() => {});

/**
 * Takes a list of accounts as wallets send it. An empty list, as after a refusal, brings back the
 * page of a visitor.
 */
function welcome([first]) {
  account = first;
  $("#connect").hidden = Boolean(first);
  $("#mine").textContent = first ? "Looking …" : "Connect your wallet to see them here.";
  refresh();
}

$("#connect").onclick = async () => {
  if (!wallet) $("#mine").textContent = "No wallet is here. Open this page in your wallet's browser.";
  else welcome(await wallet.request({ method: "eth_requestAccounts" }).catch(() => []));
};
for (const button of document.querySelectorAll("[data-game]"))
  button.onclick = () => {
    coin = button.dataset.game;
    for (const other of document.querySelectorAll("[data-game]"))
      other.setAttribute("aria-pressed", String(other === button));
    refresh();
  };

addEventListener("eip6963:announceProvider", async ({ detail }) => {
  // The first wallet to announce itself stays; later ones are ignored.
  if (wallet) return;
  wallet = detail.provider;
  wallet.on("accountsChanged", welcome);
  welcome(await wallet.request({ method: "eth_accounts" }));
});
// Must come after the listener above, since wallets announce themselves in answer to this event.
dispatchEvent(new Event("eip6963:requestProvider"));

refresh();
setInterval(showTime, 1000);
setInterval(() => document.hidden || refresh(), 3000);
