import { reloadAppAsync } from "expo";
import { attempt } from "../attempt";
import type { Restart } from "./api";

export const restart: Restart = { app: () => void attempt(() => reloadAppAsync()) };
