import { authWorkflow } from "~/store/auth/workflow";
import { walletWorkflow } from "~/store/wallet/workflow";

/** The workflows that serve a wallet. Their code arrives after the first screen. */
export const workflows = [authWorkflow, walletWorkflow];
