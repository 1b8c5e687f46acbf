import { sleeper } from "~/core/async";
import { configWorkflow } from "~/store/config/workflow";
import { configureStoreVYN } from "~/store/configureStore";
import { lateWorkflows } from "~/store/workflows";
import { firstScreen } from "./firstPaint";

async function loadWorkflows() {
  await firstScreen;
  while (true) {
    try {
      return await import("./workflows");
    } catch {
      await sleeper(3000);
    }
  }
}

/** The one store of the app. Loading this module builds it, and nothing else may import a workflow. */
export const appStore = configureStoreVYN({ workflows: [configWorkflow, lateWorkflows(loadWorkflows)] });
