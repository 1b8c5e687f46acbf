import { useBack } from "./sheets/useBack";
import { useScreenFocused } from "./useScreenFocused";

const stay = () => {};

/** Disables the Back button of the phone and the browser while this screen is shown. */
export const useNoBack = () => useBack(useScreenFocused(), stay);
