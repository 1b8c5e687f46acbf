// Makes the pictures of assets/images from the drawings in assets/source and from published sets.
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { brandLogo, coinLogo } from "./coins.mjs";
import { writePicture } from "./draw.mjs";
import { source } from "./root.mjs";

const require = createRequire(import.meta.url);

/** File names and widths in pixels: twice or three times the size on screen. */
const drawings = {
  560: "onboarding-1 onboarding-2 onboarding-3 onboarding-4 start congrat wallet-failed offline",
  460: "error-page",
  528: "no-contact",
  450: "no-backup",
  360: "reward-box splash splash-dark logo",
  500: "logo-text",
  288: "hand",
  213: "gallery",
  144: "man unknown coin chain web-search cloud ellipse spinner-in spinner-out",
};

const themes = {
  "dapp/dapp-white": ["dapp-white", 750],
  "dapp/dapp-black": ["dapp-black", 750],
  image_background: ["vaduz-background", 734],
  image_background_bound_logo: ["vaduz-ring", 330],
  "balance-vaduz": ["vaduz-castle", 180],
};

const coins = {
  ...Object.fromEntries(
    "btc wbtc dai eth usdt usdc bnb dot matic sol ada xtz theta vet xrp avax trx"
      .split(" ")
      .map((c) => [c, coinLogo(c)]),
  ),
  op: await brandLogo("networks/optimism"),
  arb: await brandLogo("networks/arbitrum-one"),
  cro: await brandLogo("tokens/CRO"),
  ftm: await brandLogo("networks/fantom"),
  base: drawing("base"),
  zeta: await brandLogo("networks/zeta-chain"),
  zksync: await brandLogo("networks/zksync"),
  scroll: await brandLogo("networks/scroll"),
  vyn: drawing("vyn"),
  vuz: drawing("vuz"),
};

// Small pictures in one colour that reads on light and dark ground alike.
const VIOLET = "#8F5BD6";
const MAGENTA = "#E2248C";
const GREY = "#878E94";
const symbols = {
  search: ["search", GREY],
  ...Object.fromEntries(
    Object.entries({
      send: "send",
      receipt: "receipt_long",
      auto: "motion_photos_auto",
      bag: "local_mall",
      up: "keyboard_arrow_up",
      down: "keyboard_arrow_down",
      back: "arrow_back",
      next: "arrow_forward",
      shuffle: "shuffle",
      home: "home",
      bookmark: "bookmark",
      reload: "refresh",
      tick: "check_circle",
      "tick-square": "check_box",
      swap: "swap_horiz",
      switch: "swap_vert",
      configure: "tune",
      "gas-station": "local_gas_station",
      notification: "notifications",
      appearance: "palette",
      contact: "perm_contact_calendar",
      about: "info",
      currency: "payments",
      language: "translate",
      preference: "settings_suggest",
    }).map(([name, shape]) => [name, [shape, VIOLET]]),
  ),
  ...Object.fromEntries(
    Object.entries({
      setting: "settings",
      browser: "language",
      wallet: "account_balance_wallet",
      crosschain: "swap_vertical_circle",
    }).flatMap(([name, shape]) => [
      [`tab-${name}`, [shape, MAGENTA]],
      [`tab-${name}-idle`, [shape, GREY]],
    ]),
  ),
};

function drawing(name) {
  return readFileSync(source(`assets/source/pictures/${name}.svg`), "utf8");
}

for (const [width, names] of Object.entries(drawings))
  for (const name of names.split(" ")) await writePicture(name, drawing(name), Number(width));
// The opening picture stands where the animated logo will start. That one is drawn in animations.mjs: change both.
await writePicture("logo/opening", drawing("splash"), 600);

// The shops, the phones and the browser each want the icon in a form of their own.
const icon = drawing("app-icon");
const mark = icon.match(/<g transform[\s\S]*<\/g>/)[0];
const alone = (shapes) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${shapes}</svg>`;
await writePicture("app/icon", icon, 1024);
// Phones may cut the outer third away.
await writePicture("app/adaptive", alone(`<g transform="translate(8 8) scale(.84)">${mark}</g>`), 1024);
await writePicture("app/notification", alone(mark.replace(/#\w{6}/g, "#FFFFFF")), 96);
await writePicture(
  "app/favicon",
  alone(`<clipPath id="tile"><rect width="100" height="100" rx="24"/></clipPath><g clip-path="url(#tile)">${icon}</g>`),
  96,
);
for (const [file, [name, width]] of Object.entries(themes))
  await writePicture(`theme/dark_vaduz/${file}`, drawing(name), width);
for (const [name, svg] of Object.entries(coins)) await writePicture(`crypto/${name}`, svg, 144);
for (const side of ["in", "out"])
  await writePicture(`spinner-${side}-pink`, drawing(`spinner-${side}`).replaceAll("#7A3FC4", "#F47BB8"), 144);
for (const flag of ["vn", "gb"])
  await writePicture(`flag-${flag}`, readFileSync(require.resolve(`circle-flags/flags/${flag}.svg`), "utf8"), 144);
for (const [name, [shape, colour]] of Object.entries(symbols)) {
  const svg = readFileSync(require.resolve(`@material-design-icons/svg/round/${shape}.svg`), "utf8");
  await writePicture(`symbols/${name}`, svg.replace("<svg ", `<svg fill="${colour}" `), 72);
}
