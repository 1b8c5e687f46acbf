import { useEffect } from "react";
import { readLayers } from "~/components/sheets/layers";
import { hideToast, readToast, SHORT_TIME, showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";
import { globalToastEventHub } from "~/services/hubs";

/** Shows what code outside the screens has to tell. */
export function useToastHub() {
  useEffect(() => {
    globalToastEventHub.on("message", (...[type, key, params, duration]) => {
      // Over an open sheet it would look as if its payment had moved to that chain, too.
      if (key === "walletConnectSwitchingChain" && readLayers().length) return;
      showToast({
        type,
        text2: translate(`globalToast.${key}`, { chainName: "", ...params }),
        visibilityTime: duration || SHORT_TIME,
      });
    });
    globalToastEventHub.on("loading", (titleKey, descriptionKey) =>
      showToast({
        type: "loading",
        text1: translate(`globalToast.${titleKey}`),
        text2: translate(`globalToast.${descriptionKey}`),
        visibilityTime: 15_000,
      }),
    );
    globalToastEventHub.on("offLoading", () => {
      // By now it may say why nothing came of it.
      if (readToast()?.type === "loading") hideToast();
    });
    globalToastEventHub.on("ending", (isDone, text1, text2) =>
      showToast({ type: isDone ? "success" : "error", text1, text2, visibilityTime: 5000 }),
    );
    return () => void globalToastEventHub.removeAllListeners();
  }, []);
}
