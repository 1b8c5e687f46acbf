export const lightColors = {
  // Surfaces
  mainBackground: "#FFFFFF", // screen background
  secondBackground: "#EFEFEF", // raised surfaces: search field, sheet and popup bodies, list rows in pickers
  setting_item_color: "#F2F3F4", // fill of settings rows and list cards
  sevenBackground: "#F2F3F4", // fill of the entries of the referral-level list
  fourBackground: "#A0AEC0", // grab bar at the top of bottom sheets
  fiveBackground: "#5C5C5C", // hairlines in sheets and token screens
  element_browser: "#FFFFFF", // fill of the browser header and tab list
  gray1And10: "#F2F3F4", // fill and border of the NFT information cards
  balance_action_background: "#EFEFEF", // fill of the action row on the balance card
  header_action_background: "#E7E8EA", // fill of the circular icon buttons in the wallet header
  toast_global_background: "#F5D6E7", // toast fill

  // Accent and states
  primary: "#D10C78", // accent: primary buttons, active tabs and ticks, links, switch track when on
  success: "#4CBF66", // success state
  error: "#FF0000", // error state
  sematicRed: "#EE2624", // errors and danger borders
  sematicRed2: "#F1514F", // count text of the bear tickets in the prediction game strip
  sematicGreen: "#55BA78", // gains and done marks
  semanticYellow: "#FFC600", // warnings and pending states
  semanticYellow2: "#CC9E00", // text of a pending status
  semanticLightYellow: "#FFF2C2", // fill of warning notes
  sematicBlue: "#3D9EFF", // URLs and links
  sematicBlue2: "#DEE4FD", // fill behind the reload icon of the browser menu
  blue: "#3F69FF", // dapp host names
  orange: "#FD985D", // warning icons in the settings and approval lists
  orange_2: "#FA854B", // a status tint of wallets in the wallet list

  // Text
  text: "#000000", // main text and icons
  textSub: "#6F787E", // secondary text, placeholders, idle icons, label of a disabled button
  textButton: "#FFFFFF", // text, icons and spinner on filled buttons and coloured blocks
  textBlack: "#000000", // black text on fixed light fills
  textInBlock: "#FFFFFF", // text on a primary-filled block
  textInBlock2: "#797979", // muted text and icons inside transaction information blocks
  textGray: "#3F4B53", // small spinner of a reconnect action
  description_modal_text: "#3F4B53", // description text of the alert popup
  text_gray7_6: "#878E94", // row labels of the coin information screen
  text_gray8_4: "#B7BBBF", // chevrons of the coin information screen
  text_toogle: "#000000", // icons of the wallet header

  // Buttons and controls
  buttonDisabled: "#F2F3F4", // fill of disabled and outline buttons
  secondBackgroundButton: "#471375", // fill of the second button variant
  thirdBackgroundButton: "#3F4B53", // fill of the swipe action of the token list
  colorBorderActiveButton: "#000000", // border of a selected option
  colorBorderInactiveButton: "#B7BBBF", // border of an unselected option and of some inputs
  border_color_default: "#585858", // border of an idle text field and of account boxes
  toogleButton: "#E7E8EA", // fill of the reveal button of the backup screen
  pincode_default: "#FFFFFF", // PIN dot before a digit is entered
  dotActive: "#E7E8EA", // active dot of the introduction pager
  dotDeactive: "#3F4B53", // inactive dot of the introduction pager
  word_shuffle: "#FFFFFF", // fill of a word still to pick in the phrase quiz
  word_choosed: "#FFFFFF", // fill of a picked word in the phrase quiz
  colors_choosed_container: "#F2F3F4", // fill of the area of picked words in the phrase quiz
  lock: "#878E94", // padlock beside secure URLs and clear icon of the web search
  shadowColorOne: "#F0F0F0", // shadow of token rows

  // Gradient
  gradientTop: "#471375", // first stop of the theme gradient
  gradientMid: "#D10C78", // middle stop of the theme gradient
  gradientBottom: "#88D0EC", // last stop of the theme gradient

  // Neutral scale and lines
  seperator: "#E7E8EA", // list dividers
  separator2: "#FFFFFF", // dividers of the referral-level list
  blackGray: "#CFD2D4", // borders and fills of pickers and inputs
  gray: "#576169", // separator line of the swap confirmation
  gray1: "#F2F3F4", // light fills: PIN pad keys, slippage chips
  gray2: "#E7E8EA", // fill of the referral code input
  gray3: "#CFD2D4", // switch track when off
  gray4: "#878E94", // neutral icons, chevrons, inactive tab underline
  gray5: "#B7BBBF", // close icons of the browser history
  gray7: "#6F787E", // border of the selected swap route
  gray9: "#F2F3F4", // fill of the referral code box
  white: "#FFFFFF", // fixed white

  // Feature colours
  referral_level_1: "#BBE3C9", // referral level 1
  referral_level_2: "#D1C4DC", // referral level 2
  referral_level_3: "#FEB286", // referral level 3
  referral_level_4: "#FFF2C2", // referral level 4
  referral_level_5: "#B0C1FD", // referral level 5
  referral_level_6: "#F2C2DC", // referral level 6
  long_ticket_background: "#B8FFEE", // fill of the bull ticket chip in the prediction game strip
  shor_ticket_background: "#F9E9F1", // fill of the bear ticket chip in the prediction game strip
  green16: "#E4F4E9", // fill of the best-route chip of the swap route list

  // Spare tones that no screen reads
  thirdBackground: "#471375",
  sixBackground: "#F9E9F1",
  textDisable: "#B7BBBF",
  body: "#3F4351",
  activeBackground: "#D10C78",
  deactiveBackground: "#C6C6C6",
  color_background_button: "#FFFFFF",
  color_background_button_disabled: "#EEEEEE",
  background_color_disabled_button: "#EEEEEE",
  color_hover_button: "#999999",
  text_disable: "#CDCDCD",
  gray6: "#878E94",
  gray10: "#27343E",
  gray11: "#0F1E29",
  bottom_tab_background_color_active: "#0E84F9",
  bottom_tab_text_color_active: "#FFFFFF",
  main_color: "#0E84F9",
  title_color: "#B6B6B6",
  text_gray4_8: "#576169",
  border_modal_configure: "#27343E",
};

export type ColorName = keyof typeof lightColors;
export type ThemeColors = Readonly<Record<ColorName, string>>;

export const darkColors: ThemeColors = {
  mainBackground: "#0F1E29",
  secondBackground: "#3F4B53",
  setting_item_color: "#27343E",
  sevenBackground: "#27343E",
  fourBackground: "#A0AEC0",
  fiveBackground: "#5C5C5C",
  element_browser: "#0F1E29",
  gray1And10: "#27343E",
  balance_action_background: "#3F4B53",
  header_action_background: "#E7E8EA",
  toast_global_background: "#F5D6E7",
  primary: "#FD8440",
  success: "#4CBF66",
  error: "#FF0000",
  sematicRed: "#EE2624",
  sematicRed2: "#F1514F",
  sematicGreen: "#55BA78",
  semanticYellow: "#FFC600",
  semanticYellow2: "#CC9E00",
  semanticLightYellow: "#FFF2C2",
  sematicBlue: "#3D9EFF",
  sematicBlue2: "#DEE4FD",
  blue: "#3F69FF",
  orange: "#FD985D",
  orange_2: "#FA854B",
  text: "#FFFFFF",
  textSub: "#B7BBBF",
  textButton: "#FFFFFF",
  textBlack: "#000000",
  textInBlock: "#0F1E29",
  textInBlock2: "#797979",
  textGray: "#3F4B53",
  description_modal_text: "#FFFFFF",
  text_gray7_6: "#6F787E",
  text_gray8_4: "#576169",
  text_toogle: "#000000",
  buttonDisabled: "#27343E",
  secondBackgroundButton: "#27343E",
  thirdBackgroundButton: "#363636",
  colorBorderActiveButton: "#FFFFFF",
  colorBorderInactiveButton: "#BBBBBF",
  border_color_default: "#585858",
  toogleButton: "#585858",
  pincode_default: "#FFFFFF",
  dotActive: "#E7E8EA",
  dotDeactive: "#3F4B53",
  word_shuffle: "#3F4B53",
  word_choosed: "#3F4B53",
  colors_choosed_container: "#27343E",
  lock: "#6F787E",
  shadowColorOne: "#172C3C",
  gradientTop: "#F76706",
  gradientMid: "#F19E21",
  gradientBottom: "#882D09",
  seperator: "#27343E",
  separator2: "#3F4B53",
  blackGray: "#27343E",
  gray: "#576169",
  gray1: "#F2F3F4",
  gray2: "#E7E8EA",
  gray3: "#CFD2D4",
  gray4: "#878E94",
  gray5: "#B7BBBF",
  gray7: "#6F787E",
  gray9: "#3F4B53",
  white: "#FFFFFF",
  referral_level_1: "#BBE3C9",
  referral_level_2: "#D1C4DC",
  referral_level_3: "#FEB286",
  referral_level_4: "#FFF2C2",
  referral_level_5: "#B0C1FD",
  referral_level_6: "#F2C2DC",
  long_ticket_background: "#B8FFEE",
  shor_ticket_background: "#F9E9F1",
  green16: "#E4F4E9",
  thirdBackground: "#27343E",
  sixBackground: "#F9E9F1",
  textDisable: "#3F4B53",
  body: "#3F4351",
  activeBackground: "#FFFFFF",
  deactiveBackground: "#878E94",
  color_background_button: "#FFFFFF",
  color_background_button_disabled: "#EEEEEE",
  background_color_disabled_button: "#EEEEEE",
  color_hover_button: "#999999",
  text_disable: "#CDCDCD",
  gray6: "#878E94",
  gray10: "#27343E",
  gray11: "#0F1E29",
  bottom_tab_background_color_active: "#FFFFFF",
  bottom_tab_text_color_active: "",
  main_color: "#3F4351",
  title_color: "#82858F",
  text_gray4_8: "#B7BBBF",
  border_modal_configure: "#F2F3F4",
};

/** Each theme tells by its ground: no theme is asked for by name. */
export function isLight({ mainBackground }: ThemeColors) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(mainBackground.slice(at, at + 2), 16));
  return red + green + blue > 1.5 * 255;
}

// The tones of marks and fills are too close to the background to be read as a small text.
export const dangerInk = (colors: ThemeColors) => (isLight(colors) ? "#D81E1C" : "#FF7A78");
export const successInk = (colors: ThemeColors) => (isLight(colors) ? "#1E7B3C" : colors.success);
export const warningInk = (colors: ThemeColors) => (isLight(colors) ? "#856100" : "#E0AE00");
/** Of addresses on the web. */
export const linkInk = (colors: ThemeColors) => (isLight(colors) ? "#0F62C4" : "#7CBDFF");
/** Of texts that stay in the background: on cards and fields, too. */
export const quietInk = (colors: ThemeColors) => (isLight(colors) ? "#646D73" : colors.textSub);

/** On a dark ground no shadow sets a sheet off: it is lighter than the screens, and so is all that lies on it. */
const raised = (colors: ThemeColors): ThemeColors => ({
  ...colors,
  mainBackground: "#1F2E3A",
  setting_item_color: "#2E3C48",
  buttonDisabled: "#33424E",
  seperator: "#364550",
  blackGray: "#364550",
});
const raisedSets = new WeakMap<ThemeColors, ThemeColors>();

/** The colours of what lies over the screens. */
export function raisedColors(colors: ThemeColors): ThemeColors {
  if (isLight(colors)) return colors;
  const known = raisedSets.get(colors) ?? raised(colors);
  raisedSets.set(colors, known);
  return known;
}

/** Of the tab bar, and of the phone's own bar below it: the label of the open tab has to be read on it. */
export const barColor = (colors: ThemeColors) =>
  isLight(colors) ? colors.secondBackground : raisedColors(colors).setting_item_color;
