/*
 * Passes on what netinfo knows of the connection, with its null turned into `undefined`, so that
 * "unknown" stays apart from "no".
 */
import { addEventListener, fetch } from "@react-native-community/netinfo";
import { attempt } from "../attempt";
import type { Network } from "./api";

export const network: Network = {
  isConnected: () => attempt(async () => (await fetch()).isConnected ?? undefined),
  listen: (heard) => addEventListener(({ isConnected }) => heard(isConnected ?? undefined)),
};
