// Makes the moving pictures: the logo, the toast's spinner, the warning badges, wallet creation and the mining bot.
import { mkdirSync } from "node:fs";
import { writeAnimation } from "./lottie.mjs";
import { writeMovingSvg } from "./movingSvg.mjs";
import { source } from "./root.mjs";

mkdirSync(source("assets/animations"), { recursive: true });

/**
 * A star with four points. Its tips lie r from the centre, and its sides curve in towards points
 * only 0.12 r from the centre on both axes, which keeps the waist thin. star(60, 24, 2.4) has q =
 * 0.288 and its tips at y 21.6 and 26.4 and at x 57.6 and 62.4. A larger factor gives a fatter
 * star.
 */
const star = (x, y, r, fill = "#FFC15E") => {
  const q = r * 0.12;
  return `<path d="M${x} ${y - r}Q${x + q} ${y - q} ${x + r} ${y}Q${x + q} ${y + q} ${x} ${y + r}Q${x - q} ${y + q} ${x - r} ${y}Q${x - q} ${y - q} ${x} ${y - r}Z" fill="${fill}"/>`;
};

// The mark stands where the opening picture has it, at the first frame and at the last: plays follow one another unseen.
const squash = [
  [2, [100, 100]],
  [7, [106, 92]],
  [12, [97, 104]],
  [17, [100, 100]],
  [25, [100, 100]],
  [29, [105, 94]],
  [34, [99, 102]],
  [39, [100, 100]],
];
/**
 * Bar, stem and fold share the squash keys and the point [50, 70.4], the foot of the stem (38 + 24
 * + 8.4), so that the mark bends as one piece: change them together. The coin rises from frame 8,
 * is highest at 16 and is back at 26, just after the second squash has begun. Its width falls to 8
 * % at frames 13 and 21, which looks like a spin. The sparks grow about the coin's centre and have
 * faded out by frame 38.
 */
const logo = {
  frames: 40,
  grid: 100,
  layers: [
    { name: "ground", draw: `<rect width="100" height="100" fill="#FFFFFF"/>` },
    {
      name: "bar",
      at: [50, 70.4],
      scale: squash,
      draw: `<path d="M34.400 29.600h31.200a8.400 8.400 0 0 1 0 16.800H34.400a8.400 8.400 0 0 1 0-16.800z" fill="#E2248C"/>`,
    },
    {
      name: "stem",
      at: [50, 70.4],
      scale: squash,
      draw: `<path d="M41.600 38a8.400 8.400 0 0 1 16.800 0v24a8.400 8.400 0 0 1-16.800 0z" fill="#7A3FC4"/>`,
    },
    {
      name: "fold",
      at: [50, 70.4],
      scale: squash,
      draw: `<path d="M41.600 38a8.400 8.400 0 0 1 16.800 0v8.400H41.600z" fill="#A3128F"/>`,
    },
    {
      name: "sparks left",
      at: [66.2, 38],
      scale: [
        [26, [20, 20]],
        [35, [115, 115]],
      ],
      fade: [
        [25, 0],
        [28, 100],
        [31, 100],
        [36, 0],
      ],
      draw: star(60, 24, 2.4) + star(74, 22, 1.8, "#F47BB8"),
    },
    {
      name: "sparks right",
      at: [66.2, 38],
      scale: [
        [27, [20, 20]],
        [37, [115, 115]],
      ],
      fade: [
        [26, 0],
        [29, 100],
        [32, 100],
        [38, 0],
      ],
      draw: star(80, 32, 2.6) + star(82, 44, 1.6, "#88D0EC"),
    },
    {
      name: "coin",
      at: [66.2, 38],
      ease: 0.35,
      move: [
        [4, [0, 0]],
        [8, [0, 1.4]],
        [16, [0, -20]],
        [26, [0, 0]],
        [29, [0, 1]],
        [33, [0, 0]],
      ],
      scale: [
        [8, [100, 100]],
        [13, [8, 100]],
        [17, [115, 115]],
        [21, [8, 100]],
        [26, [100, 100]],
      ],
      draw: `<circle cx="66.200" cy="38" r="3.900" fill="#FFC15E"/>`,
    },
  ],
};
// Both writers get the same object, so a change to the keys above reaches both forms of the logo.
writeAnimation("logo", logo);
// The start of the app cannot wait for a player.
writeMovingSvg("logo", logo);

const SMALL = 300;
/**
 * Two keys that run evenly over a whole play. A turn from 0 to 360 ends on the picture it began
 * with, so a repeat shows no jump.
 */
const round = (from, to, frames) => [
  [0, from],
  [frames, to],
];

// The arc goes from (15, 4) to (26, 15), a quarter of the track's circle of radius 11 about (15,
// 15), and the dot sits on its first end. A new radius has to go into the track, the arc and the
// dot's place.
writeAnimation("loading", {
  frames: 36,
  grid: 30,
  size: SMALL,
  layers: [
    { name: "track", draw: `<circle cx="15" cy="15" r="11" stroke="#878E94" stroke-width="3" opacity=".3"/>` },
    {
      name: "arc",
      turn: round(0, 360, 36),
      ease: 0.2,
      draw: `<path d="M15 4a11 11 0 0 1 11 11" stroke="#F47BB8" stroke-width="3" stroke-linecap="round"/><circle cx="15" cy="4" r="2.600" fill="#FFC15E"/>`,
    },
  ],
});

/** A sign that calls for a second and then rests for nine: it is on every screen with tabs, and costs battery. */
function badge(level, colour, halo, sign) {
  // Degrees that swing from side to side and shrink from 13 to 4 before they come to rest. The
  // last key is 0, like the first, so the sign stands upright through the long pause and at the
  // start of the next play.
  const knock = [
    [8, 0],
    [12, -13],
    [17, 11],
    [22, -7],
    [27, 4],
    [32, 0],
  ];
  // Here `colour` is the markup of the whole ground shape, drawn beneath `sign`, while `halo` is a
  // plain colour value. The halo's radius of 9.5 grows to 135 %, about 12.8, which still fits
  // within the 15 units from the centre to the edge of the grid.
  writeAnimation(`badge-${level}`, {
    frames: 300,
    grid: 30,
    size: SMALL,
    layers: [
      {
        name: "halo",
        scale: [
          [6, [70, 70]],
          [36, [135, 135]],
        ],
        fade: [
          [6, 60],
          [36, 0],
        ],
        draw: `<circle cx="15" cy="15" r="9.500" fill="${halo}"/>`,
      },
      { name: "sign", turn: knock, draw: `${colour}${sign}` },
    ],
  });
}
const mark = `<path d="M15 10v5.500" stroke="#FFFFFF" stroke-width="2.600" stroke-linecap="round"/><circle cx="15" cy="19.300" r="1.500" fill="#FFFFFF"/>`;
// Three shapes besides three colours, for eyes that take red and yellow for one.
badge(
  1,
  `<path d="M15 6.500l9 15.500H6z" stroke="#EE2624" stroke-width="4" fill="#EE2624"/><path d="M15 6.500l9 15.500H6z" fill="#EE2624"/>`,
  "#EE2624",
  mark,
);
badge(
  2,
  `<circle cx="15" cy="15" r="9.500" fill="#F0822E"/>`,
  "#F0822E",
  `<path d="M13.200 16.800l3.600-3.600M12.500 13.200l-1.700 1.700a2.900 2.900 0 0 0 4.100 4.100l1.700-1.700M17.500 16.800l1.700-1.700a2.900 2.900 0 0 0-4.100-4.100l-1.700 1.700" stroke="#FFFFFF" stroke-width="1.900" stroke-linecap="round"/>`,
);
badge(
  3,
  `<rect x="6" y="6" width="18" height="18" rx="6" fill="#E0A800"/>`,
  "#FFC600",
  `<path d="M8.600 15c3.600-5.200 9.200-5.200 12.800 0-3.600 5.200-9.200 5.200-12.800 0z" fill="#FFFFFF"/><circle cx="15" cy="15" r="2.300" fill="#B88700"/>`,
);

// A wallet fills: words, key, shield and coins drop in, one after another.
const NEXT = 24;
/**
 * Each drawing is centred near (140, 55), the point that the arrival layers below scale about; a
 * new one must keep to it. The list also sets the length: five arrivals of 24 frames make 120, the
 * number written out in the turn of the dots, so the two have to change together.
 */
const arrivals = [
  `<rect x="104" y="40" width="72" height="30" rx="15" fill="#D4F0FA"/><path d="M120 55h10M138 55h24" stroke="#4FA9CC" stroke-width="7" stroke-linecap="round"/>`,
  `<circle cx="122" cy="55" r="15" stroke="#FFC15E" stroke-width="9"/><path d="M138 55h36M162 57v11M174 57v8" stroke="#FFC15E" stroke-width="9" stroke-linecap="round"/>`,
  `<path d="M140 24c9 7 20 9 30 10 1 28-9 44-30 54-21-10-31-26-30-54 10-1 21-3 30-10z" fill="#E2248C"/><path d="M128 55l9 9 16-18" stroke="#FFFFFF" stroke-width="7" stroke-linecap="round"/>`,
  `<circle cx="143" cy="58" r="25" fill="#E8913F"/><circle cx="140" cy="55" r="25" fill="#FFC15E"/><path d="M131 49h18M140 49v14" stroke="#FFFFFF" stroke-width="7" stroke-linecap="round"/>`,
  `<circle cx="143" cy="58" r="25" fill="#4FA9CC"/><circle cx="140" cy="55" r="25" fill="#88D0EC"/><path d="M140 43l12 12-12 12-12-12z" fill="#FFFFFF"/>`,
];
/**
 * The wallet gives way once for each arrival. An arrival has sunk and vanished 17 frames after its
 * start, and the wallet is flattest one frame later: for the second arrival (i = 1) that is frame
 * 42. The layers "inside" and "wallet" both take these keys and the point [140, 222], the wallet's
 * foot, so back and front move together.
 */
const nod = arrivals.flatMap((_, i) => [
  [i * NEXT + 15, [100, 100]],
  [i * NEXT + 18, [104, 93]],
  [i * NEXT + 22, [100, 100]],
]);
/**
 * Dots on a circle divided like a clock face: `from` is the first hour and `to` the hour after the
 * last. The calls below leave out hours 3, 7 and 11, which gives three equal groups with gaps
 * between them.
 */
const around = (from, to) =>
  Array.from({ length: to - from }, (_, i) => {
    // Sine for x and minus cosine for y put hour 0 at the top and count clockwise, because y grows
    // downwards. Hour 0 lands on (140, 18), hour 3 would land on (262, 140).
    const angle = ((from + i) * Math.PI) / 6;
    return `<circle cx="${140 + 122 * Math.sin(angle)}" cy="${140 - 122 * Math.cos(angle)}" r="${i === 2 ? 6 : 4}" fill="${i === 2 ? "#D10C78" : "#B79BE8"}"/>`;
  }).join("");
// An arrival swells from 30 % to full size in 5 frames while it rises by 6, then falls by 112 to
// about y 167, below the front's upper edge at 142. It starts at i * 24 and is gone 17 frames
// later, so no two are seen at once; the last one is gone at frame 113 of 120.
writeAnimation("wallet-creation", {
  frames: arrivals.length * NEXT,
  grid: 280,
  layers: [
    { name: "stage", draw: `<circle cx="140" cy="140" r="106" fill="#7A3FC4" opacity=".14"/>` },
    { name: "dots", turn: round(0, 360, 120), ease: 0, draw: around(0, 3) + around(4, 7) + around(8, 11) },
    {
      name: "inside",
      at: [140, 222],
      scale: nod,
      draw: `<path d="M72 136a18 18 0 0 1 18-18h100a18 18 0 0 1 18 18v40H72z" fill="#2E0F52"/>`,
    },
    ...arrivals.map((draw, i) => ({
      name: `arrival ${i + 1}`,
      at: [140, 55],
      ease: 0.5,
      move: [
        [i * NEXT, [0, 0]],
        [i * NEXT + 5, [0, -6]],
        [i * NEXT + 17, [0, 112]],
      ],
      scale: [
        [i * NEXT, [30, 30]],
        [i * NEXT + 5, [100, 100]],
        [i * NEXT + 17, [82, 82]],
      ],
      fade: [
        [i * NEXT, 0],
        [i * NEXT + 3, 100],
        [i * NEXT + 16, 100],
        [i * NEXT + 17, 0],
      ],
      draw,
    })),
    {
      name: "wallet",
      at: [140, 222],
      scale: nod,
      draw: `<path d="M72 142h118a18 18 0 0 1 18 18v44a18 18 0 0 1-18 18H90a18 18 0 0 1-18-18z" fill="#6A2BB8"/><path d="M72 142h96l-80 79.900A18 18 0 0 1 72 204z" fill="#7A3FC4"/><path d="M180 164h34a7 7 0 0 1 7 7v20a7 7 0 0 1-7 7h-34a17 17 0 0 1 0-34z" fill="#E2248C"/><circle cx="182" cy="181" r="7" fill="#FFC15E"/>`,
    },
  ],
});

// The pick draws back to 32 degrees, strikes at frame 17 and returns to the 24 it started from, so
// that plays join. The other layers are timed to that blow: the coin starts to flatten at 16 and
// the sparks are at full strength at 17. Move the blow and their keys must move with it.
writeAnimation("mining", {
  frames: 45,
  grid: 88,
  size: 800,
  layers: [
    {
      name: "coin",
      at: [31, 70],
      scale: [
        [16, [100, 100]],
        [19, [106, 90]],
        [25, [100, 100]],
      ],
      draw: `<circle cx="33" cy="53" r="20" fill="#E8913F"/><circle cx="31" cy="50" r="20" fill="#FFBA35"/><path d="M21 57V44l5 4 5-8 5 8 5-4v13z" fill="#C90837"/>`,
    },
    {
      name: "sparks",
      at: [38, 36],
      scale: [
        [16, [30, 30]],
        [26, [120, 120]],
      ],
      fade: [
        [15, 0],
        [17, 100],
        [22, 100],
        [27, 0],
      ],
      draw: star(22, 20, 5) + star(54, 42, 4) + star(12, 32, 3, "#FF9050"),
    },
    {
      name: "pick",
      at: [66, 66],
      ease: 0.5,
      turn: [
        [0, 24],
        [8, 32],
        [17, 0],
        [22, 5],
        [45, 24],
      ],
      draw: `<path d="M64 64L43 27" stroke="#B5713C" stroke-width="6" stroke-linecap="round"/><path d="M29 41c1-9 7-15 14-17s15-1 21 5" stroke="#A6AAC2" stroke-width="7" stroke-linecap="round"/>`,
    },
  ],
});
