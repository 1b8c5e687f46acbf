import { useEffect } from "react";
import { hideToast, showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";
import { globalToastEventHub } from "~/services/hubs";

const place = { position: "bottom", bottomOffset: 70 } as const;
const text = (key: string, params: Parameters<typeof translate>[1] = {}) => translate(`globalToast.${key}`, params);

/** Shows what code outside the screens has to tell. */
export function useToastHub() {
  useEffect(() => {
    globalToastEventHub.on("message", (type, key, params, duration) =>
      showToast({ ...place, type, text2: text(key, params), visibilityTime: duration || 1000 }),
    );
    globalToastEventHub.on("loading", (titleKey, descriptionKey, params) =>
      showToast({
        ...place,
        type: "loading",
        text1: text(titleKey, params),
        text2: text(descriptionKey, params),
        visibilityTime: 15_000,
      }),
    );
    globalToastEventHub.on("offLoading", hideToast);
    globalToastEventHub.on("ending", (isDone, text1, text2) =>
      showToast({ ...place, type: isDone ? "success" : "error", text1, text2, visibilityTime: 5000 }),
    );
    return () => void globalToastEventHub.removeAllListeners();
  }, []);
}
