import { device } from ".";

// The design is drawn for one size of screen. Sizes are taken at start and hold for as long as the app runs.
const { window, screen } = device;
const shortSide = Math.min(window.width, window.height);
const longSide = Math.max(window.width, window.height);
const guidelineBaseWidth = 375;
const guidelineBaseHeight = 812;

export const widthScale = (size = 1) => (size * shortSide) / guidelineBaseWidth;
export const heightScale = (size = 1) => (size * longSide) / guidelineBaseHeight;

// Agreed names that nothing in the app calls

export const scale = widthScale;

export const moderateWidthScale = (size = 1, factor = 0.5) => size + (widthScale(size) - size) * factor;
export const moderateScale = moderateWidthScale;
export const moderateHeightScale = (size = 1, factor = 0.5) => size + (heightScale(size) - size) * factor;

export const windowWidth = (factor = 1) => shortSide * factor;
export const windowHeight = (factor = 1) => longSide * factor;
export const screenWidth = (factor = 1) => Math.min(screen.width, screen.height) * factor;
export const screenHeight = (factor = 1) => Math.max(screen.width, screen.height) * factor;
