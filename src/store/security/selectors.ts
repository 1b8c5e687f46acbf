/*
 * Reads the whole security slice out of the root state.
 */
import { createFieldSelector } from "../createAppSelector";

export const securitySelector = createFieldSelector((state) => state.security);
