/*
 * Keeps the phone's display on under one tag, which starting and stopping must share.
 */
import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import { attempt } from "../attempt";
import type { KeepAwake } from "./api";

export const keepAwake: KeepAwake = {
  start() {
    void attempt(() => activateKeepAwakeAsync("tazmi"));
    return () => void attempt(() => deactivateKeepAwake("tazmi"));
  },
};
