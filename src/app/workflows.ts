import { authWorkflow } from "~/store/auth/workflow";
import { balanceWorkflow } from "~/store/chain/workflow";
import { priceWorkflow } from "~/store/contract/workflow";
import { historyWorkflow } from "~/store/reactiveTransaction/workflow";
import { walletWorkflow } from "~/store/wallet/workflow";

/** The workflows that serve a wallet. Their code arrives after the first screen. */
export const workflows = [authWorkflow, walletWorkflow, balanceWorkflow, priceWorkflow, historyWorkflow];
