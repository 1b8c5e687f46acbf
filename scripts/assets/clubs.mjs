// Shields in the clubs' colours with their initials; the crests themselves belong to the clubs.

const patterns = {
  // A plain shield ignores its second colour, yet the entry must still hold one, since the values
  // are read by position.
  plain: () => "",
  halves: (colour) => `<path d="M48 0h48v96H48z" fill="${colour}"/>`,
  // Three bars of 8.8 with gaps of 8.8, from 26 to 70, so that the middle one is centred on x =
  // 48.
  stripes: (colour) =>
    `<path d="M26 0h8.800v96H26zM43.600 0h8.800v96h-8.800zM61.200 0H70v96h-8.800z" fill="${colour}"/>`,
  // The slanting ends reach past the shield's edge; the clip in clubShield trims them.
  sash: (colour) => `<path d="M10 24L26 8l62 62-16 16z" fill="${colour}"/>`,
  // The field ends at y = 36, exactly where the band begins.
  top: (colour) => `<path d="M0 0h96v36H0z" fill="${colour}"/>`,
};

/** Initials, pattern, ground, second colour and the band behind the letters. */
const clubs = {
  ac_milan: ["ACM", "stripes", "#D3122A", "#1B1B1F", "#FFFFFF", "#1B1B1F"],
  as_roma: ["ASR", "halves", "#8E1F2F", "#F0A91B", "#FFFFFF", "#8E1F2F"],
  ajax: ["AJX", "plain", "#D2122E", "#D2122E", "#FFFFFF", "#D2122E"],
  arsenal: ["ARS", "top", "#E11B22", "#FFFFFF", "#12275A", "#FFFFFF"],
  atletico_madrid: ["ATM", "stripes", "#FFFFFF", "#CB3524", "#262E61", "#FFFFFF"],
  barcelona: ["BAR", "stripes", "#1F4795", "#A81E4B", "#F5C02C", "#1F2A5A"],
  bayern_munchen: ["BAY", "top", "#DC052D", "#1F5FA8", "#FFFFFF", "#DC052D"],
  chelsea: ["CHE", "plain", "#1A4BA0", "#1A4BA0", "#FFFFFF", "#1A4BA0"],
  eveton: ["EVE", "top", "#1D3F94", "#FFFFFF", "#FFFFFF", "#1D3F94"],
  germanyborussia_dortmund: ["DOR", "plain", "#FDE100", "#FDE100", "#1B1B1F", "#FDE100"],
  internazionale_milano: ["INT", "stripes", "#1D6FC0", "#15161C", "#FFFFFF", "#1D4E9E"],
  juventus: ["JUV", "stripes", "#FFFFFF", "#15161C", "#F0C24B", "#15161C"],
  leicester_city: ["LEI", "sash", "#1D51A8", "#F2C14E", "#FFFFFF", "#1D51A8"],
  liverpool: ["LIV", "plain", "#C8102E", "#C8102E", "#FFFFFF", "#C8102E"],
  manchester_city: ["MCI", "sash", "#79B8E8", "#FFFFFF", "#1C2C5B", "#FFFFFF"],
  manchester_united: ["MUN", "top", "#D81E26", "#F8D24A", "#FFFFFF", "#B5121B"],
  psg: ["PSG", "halves", "#17305F", "#D6213A", "#FFFFFF", "#17305F"],
  real_madrid: ["RMA", "sash", "#FFFFFF", "#5B4B9A", "#E9B949", "#3B2F73"],
  west_ham_united: ["WHU", "halves", "#7A263A", "#7CB7DE", "#FFFFFF", "#7A263A"],
  tottenham: ["TOT", "top", "#FFFFFF", "#132257", "#132257", "#FFFFFF"],
};

/**
 * The outline is symmetrical about x = 48 and runs from y = 8 to 90. It serves as clip, shadow and
 * white rim, so the three always match.
 */
const SHIELD = "M48 8c11 6 23 8 34 8 2 36-8 60-34 74C22 76 12 52 14 16c11 0 23-2 34-8z";

/**
 * The key must stand in `clubs` letter for letter, odd spellings included, for avatars.mjs derives
 * it from the name; an unknown key throws at the destructuring.
 */
export function clubShield(key) {
  // The sixth value is the colour of the letters, which has to stand out against the band, the
  // fifth.
  const [initials, pattern, ground, second, band, letters] = clubs[key];
  // Later shapes cover earlier ones: ground, pattern, band, then a faint shade over the right
  // half, all inside the clip. The text's y is its baseline, so it lies 6.8 below the band's
  // middle at 47.5.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect width="96" height="96" fill="#E4E1F0"/><path d="M96 0v96H0z" fill="#D6D2E8"/>
<clipPath id="shield"><path d="${SHIELD}"/></clipPath>
<path d="${SHIELD}" fill="#2E0F52" opacity=".28" transform="translate(2 4)"/>
<g clip-path="url(#shield)"><rect width="96" height="96" fill="${ground}"/>${patterns[pattern](second)}<path d="M0 36h96v23H0z" fill="${band}"/><path d="M48 0h48v96H48z" fill="#000000" opacity=".08"/></g>
<path d="${SHIELD}" fill="none" stroke="#FFFFFF" stroke-width="4" stroke-linejoin="round"/>
<text x="48" y="54.300" text-anchor="middle" font-weight="700" font-size="19.500" fill="${letters}">${initials}</text></svg>`;
}
