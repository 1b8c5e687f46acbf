import { configWorkflow } from "~/store/config/workflow";
import { configureStoreVYN } from "~/store/configureStore";
import { walletWorkflow } from "~/store/wallet/workflow";

/** The one store of the app. Loading this module builds it, and nothing else may import a workflow. */
export const appStore = configureStoreVYN({ workflows: [configWorkflow, walletWorkflow] });
