import { createAppSelector } from "../createAppSelector";
import type { RootState } from "../types";

/** The coins that the vendor sells, by ticker in capitals. None until its list has arrived. */
export const cryptoBuySupportSelector = createAppSelector(
  [(state: RootState) => state.vender.info[state.vender.default]?.crypto],
  (coins = []) => coins.map(({ code }) => code.toUpperCase()),
);
