import { useBack } from "./sheets/useBack";
import { useScreenFocused } from "./useScreenFocused";

const stay = () => {};

/** The phone's Back button, and the browser's, do nothing while this screen is the one shown. */
export const useNoBack = () => useBack(useScreenFocused(), stay);
