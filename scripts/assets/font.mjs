// Makes the icon font, the table of its codes and the full description of every glyph.
import { readFileSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import svg2ttf from "svg2ttf";
import { optimize } from "svgo";
import svgpath from "svgpath";
import { source } from "./root.mjs";
import { box, disc, frame, line, ring } from "./shapes.mjs";

const require = createRequire(import.meta.url);
/**
 * The font's units per em. Drawings of any size are scaled to it: by about 42.7 from a grid of 24,
 * by 2 from one of 512.
 */
const GRID = 1024;
// 6.25 % of the grid lie below the text's baseline.
const BASELINE = GRID - 64;
/**
 * 59648, inside Unicode's private use area, where no code belongs to a real letter.
 */
const FIRST_CODE = 0xe900;

const every = "filled outlined round sharp two-tone";
/**
 * The order of families, and of themes within one, decides the codes: account_balance_wallet takes
 * 59648 for outlined and 59649 for round. A new entry in the middle moves the counted codes after
 * it, so the font, its description and the glyph table must come from the same run.
 */
const material = {
  account_balance_wallet: "outlined round",
  account_box: "outlined",
  add: "filled outlined round",
  add_circle_outline: "round",
  arrow_back_ios: "round",
  arrow_downward: "filled round",
  arrow_drop_down: "round",
  arrow_drop_up: "round",
  arrow_forward_ios: "round",
  arrow_upward: "round",
  backspace: "outlined",
  candlestick_chart: "round",
  card_giftcard: "round",
  check_box: "round",
  check_box_outline_blank: "round",
  check_circle: "filled round",
  chevron_left: "round",
  chevron_right: "round",
  close: "filled round sharp",
  cloud_download: "outlined",
  content_copy: "filled outlined round",
  done_all: "filled outlined round",
  drag_indicator: "round",
  edit_note: "round",
  error: "round",
  error_outline: "round",
  feedback: "round",
  fingerprint: "round",
  games: "round",
  history: "outlined",
  info: "outlined",
  language: "outlined",
  local_mall: "outlined",
  lock: "round",
  monetization_on: every,
  more_horiz: "outlined",
  motion_photos_auto: every,
  north_east: "round",
  notifications: "outlined",
  open_in_new: "round",
  paid: "round",
  people_outline: "round",
  qr_code_scanner: "round",
  recommend: every,
  remove_red_eye: "filled outlined",
  replay: "outlined",
  search: "round",
  settings: "round",
  share: "filled outlined",
  south_west: "round",
  store: "filled outlined round sharp",
  swap_vert: "round",
  swap_vertical_circle: "outlined",
  tune: "round",
  wb_sunny: "round",
};

// Glyphs with a plain name: shapes of the same set, and our own on its grid of 24.
const plain = {
  // The set calls the hollow star a border.
  "star-outlined": materialShape("star_border", "outlined"),
  access_time: materialShape("access_time", "round"),
  promo_code: materialShape("confirmation_number", "round"),
  remove_moderator: materialShape("remove_moderator", "round"),
  send_round: materialShape("send", "round"),
  wallet: materialShape("wallet", "round"),
  walletconnect: materialShape("link", "round"),
  "ios-copy": materialShape("content_copy", "round"),
  qr_computer: own(
    frame(2, 3, 20, 14, 2, 2) +
      box(8, 19, 8, 2, 1) +
      box(11, 16.5, 2, 3) +
      box(8, 6, 3.4, 3.4, 0.4) +
      box(12.6, 6, 3.4, 3.4, 0.4) +
      box(8, 10.6, 3.4, 3.4, 0.4) +
      box(12.6, 10.6, 1.4, 1.4) +
      box(14.6, 12.6, 1.4, 1.4),
  ),
  facebook: own(
    ring(12, 12, 9, 2) +
      line(1.9, [11.4, 9.4], [11.4, 17]) +
      "M10.45 9.4A3.45 3.45 0 0 1 13.9 5.95L13.9 7.85A1.55 1.55 0 0 0 12.35 9.4Z" +
      line(1.9, [13.9, 6.9], [14.3, 6.9]) +
      line(1.9, [9.4, 11.6], [14, 11.6]),
  ),
  twitter: own(
    ring(12, 12, 9, 2) +
      disc(14, 9.6, 2.4) +
      "M15.8 8.4L18 9.8L15.8 10.8ZM6.6 10.4L11.6 10.4L16.4 9.6A4.9 4.9 0 0 1 6.8 11Z" +
      line(1, [11, 15], [11, 17]),
  ),
  telegram: own(`${ring(12, 12, 9, 2)}M6.6 11.9L17.2 7.3L14.9 16.9L11.9 14.3L10.3 16.1L9.9 13.2L14 9.9L8.6 12.8Z`),
};

// The few symbols that the app takes from a second published set, drawn on a grid of 512.
const second = {
  checkmark: own(line(32, [96, 288], [192, 384], [416, 128]), 512),
  "chevron-down": own(line(48, [112, 184], [256, 328], [400, 184]), 512),
  close: ionicon("close"),
  eye: ionicon("eye"),
  "eye-off": ionicon("eye-off"),
  "ios-lock-closed": ionicon("lock-closed"),
  "search-outline": own(ring(221.09, 221.09, 157.09, 32) + line(32, [338.29, 338.29], [448, 448]), 512),
};

// These families keep their codes; all others are counted up from the first.
const fixedCodes = {
  monetization_on: 60081,
  store: 60087,
  recommend: 60104,
  motion_photos_auto: 60111,
  cloud_download: 60116,
  edit_note: 60117,
  wallet: 60118,
};

/**
 * Gives the same form as layersOf, a list with one opaque layer. It is called while the tables
 * above are being built: the function is hoisted, but GRID is a constant and has to stand before
 * those tables. The same holds for `require`, which the two readers below need.
 */
function own(d, grid = 24) {
  return [
    {
      d: svgpath(d)
        .scale(GRID / grid)
        .round(1)
        .toString(),
      opacity: 1,
    },
  ];
}

function ionicon(name) {
  return layersOf(readFileSync(join(dirname(require.resolve("ionicons")), `svg/${name}.svg`), "utf8"));
}

function materialShape(name, theme) {
  return layersOf(readFileSync(require.resolve(`@material-design-icons/svg/${theme}/${name}.svg`), "utf8"));
}

/** The filled shapes of a drawing: one layer, or in a two-tone drawing a layer for each shape. */
function layersOf(svg) {
  // Circles and other basic shapes become paths first, because the search below reads path tags
  // only and would lose them.
  const { data } = optimize(svg, { plugins: [{ name: "convertShapeToPath", params: { convertArcs: true } }] });
  // The viewBox must start at 0 0, and its width sets the scale for both directions, so drawings
  // have to be square.
  const size = Number(data.match(/viewBox="0 0 (\d+)/)[1]);
  // Paths with fill="none" are left out: in a font they would turn into solid areas. The space
  // before `d=` keeps the pattern from matching the end of another attribute, such as id.
  const layers = [...data.matchAll(/<path\b[^>]*>/g)]
    .map(([tag]) => tag)
    .filter((tag) => !tag.includes('fill="none"'))
    .map((tag) => ({
      d: svgpath(tag.match(/ d="([^"]*)"/)[1])
        .scale(GRID / size)
        .round(1)
        .toString(),
      opacity: Number(tag.match(/ opacity="([^"]*)"/)?.[1] ?? 1),
    }));
  // Opaque shapes merge into one path and cost one code. As soon as one shape is fainter, each
  // keeps its own layer, because a glyph has no opacity of its own: opacities of 0.3 and 1 make
  // two layers and two codes.
  const flat = layers.every(({ opacity }) => opacity === 1);
  return flat ? [{ d: layers.map(({ d }) => d).join(""), opacity: 1 }] : layers;
}

let next = FIRST_CODE;
/**
 * Hands out one code per layer, in a row over the whole family, so a glyph with two layers takes
 * two. A family with a fixed code counts from there instead, and the codes that follow must be
 * free: cloud_download at 60116 has room for one layer, as edit_note holds 60117. The running
 * counter has to stay below 60081, the lowest fixed code.
 */
function coded(family, named) {
  let code = fixedCodes[family] ?? next;
  const glyphs = named.map(([name, layers]) => ({ name, layers: layers.map((layer) => ({ ...layer, code: code++ })) }));
  // Fixed families leave the counter alone, so they can be placed anywhere in the tables without
  // shifting the others.
  if (!fixedCodes[family]) next = code;
  return glyphs;
}

const glyphs = [
  ...Object.entries(material).flatMap(([name, themes]) =>
    coded(
      name,
      themes.split(" ").map((theme) => [`${name}-${theme}`, materialShape(name, theme)]),
    ),
  ),
  ...Object.entries(plain).flatMap(([name, layers]) => coded(name, [[name, layers]])),
];
/**
 * Coded after the glyphs, so a new symbol here moves none of their codes. The list stays separate
 * because it goes into the font and its own table, but not into the description.
 */
const borrowed = Object.entries(second).flatMap(([name, layers]) => coded(name, [[name, layers]]));

/**
 * Each layer becomes a character of its own. The first keeps the glyph's name, the second gets
 * ".1" added to it.
 */
const characters = [...glyphs, ...borrowed]
  .flatMap(({ name, layers }) => layers.map(({ d, code }, i) => ({ name: i ? `${name}.${i}` : name, d, code })))
  .map(({ name, d, code }) => {
    // Drawings count y downwards from the top, fonts upwards from the baseline, so y becomes 960 -
    // y: the top edge 0 lands on 960 and the bottom edge 1024 on -64. The flip has to come before
    // the shift.
    const upright = svgpath(d).scale(1, -1).translate(0, BASELINE).round(1).toString();
    return `<glyph glyph-name="${name}" unicode="&#${code};" horiz-adv-x="${GRID}" d="${upright}"/>`;
  });
/**
 * Ascent and descent are those same two edges, 960 and -64, and together they fill the em exactly.
 */
const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="icomoon" horiz-adv-x="${GRID}">
<font-face font-family="icomoon" units-per-em="${GRID}" ascent="${BASELINE}" descent="${BASELINE - GRID}"/>
<missing-glyph horiz-adv-x="${GRID}"/>
${characters.join("\n")}
</font></defs></svg>`;
// A fixed date: the same drawings give the same file.
writeFileSync(source("assets/fonts/icomoon.ttf"), svg2ttf(font, { ts: 0, version: "1.0" }).buffer);

const description = {
  IcoMoonType: "selection",
  icons: glyphs.map(({ name, layers }, index) => {
    const multicolour = layers.length > 1;
    // One entry for each path, empty for an opaque one, so that attributes and paths match by
    // position.
    const attrs = layers.map(({ opacity }) => (opacity < 1 ? { opacity } : {}));
    return {
      icon: {
        paths: layers.map(({ d }) => d),
        attrs,
        isMulticolor: multicolour,
        isMulticolor2: false,
        grid: 0,
        tags: [name.replace("two-tone", "two tone")],
        colorPermutations: {},
      },
      attrs,
      properties: {
        order: index + 1,
        id: index,
        name,
        prevSize: 32,
        code: layers[0].code,
        ...(multicolour && { codes: layers.map(({ code }) => code) }),
      },
      setIdx: 0,
      setId: 2,
      iconIdx: index,
    };
  }),
  height: GRID,
  metadata: { name: "icomoon" },
  preferences: {
    showGlyphs: true,
    showQuickUse: true,
    showQuickUse2: true,
    showSVGs: true,
    fontPref: {
      prefix: "icon-",
      metadata: { fontFamily: "icomoon" },
      metrics: { emSize: GRID, baseline: 6.25, whitespace: 50 },
      embed: false,
    },
    imagePref: {
      prefix: "icon-",
      png: true,
      useClassSelector: true,
      color: 0,
      bgColor: 16777215,
      classSelector: ".icon",
      name: "icomoon",
    },
    historySize: 50,
    showCodes: true,
    gridSize: 16,
  },
};
writeFileSync(source("assets/fonts/icomoon.json"), `${JSON.stringify(description)}\n`);

/**
 * A glyph with several layers is listed with the code of its first. Names with a hyphen get
 * quotes: add-round needs them, wallet does not.
 */
const table = (all) =>
  all.map(({ name, layers }) => `  ${/^\w+$/.test(name) ? name : `"${name}"`}: ${layers[0].code},`).join("\n");
// The generated module counts iconIdx anew from the order of the names. That order is the order of
// `glyphs`, so the numbers agree with those in the description.
writeFileSync(
  source("components/icons/glyphs.ts"),
  `// Written by scripts/assets/font.mjs together with the font "icomoon".

const glyphCodes = {
${table(glyphs)}
};

export type GlyphName = keyof typeof glyphCodes;

/** The font's glyphs. Their drawings stay in assets/fonts/icomoon.json: no screen needs them. */
export const AppIconGlyphs = {
  IcoMoonType: "selection",
  height: ${GRID},
  metadata: { name: "icomoon" },
  icons: Object.entries(glyphCodes).map(([name, code], iconIdx) => ({
    properties: { order: iconIdx + 1, id: iconIdx, name, prevSize: 32, code },
    setIdx: 0,
    setId: 2,
    iconIdx,
  })),
};

/** Symbols of a second set under the names it gives them; they stand in the same font. */
export const ioniconCodes = {
${table(borrowed)}
};

export type IoniconName = keyof typeof ioniconCodes;
`,
);
