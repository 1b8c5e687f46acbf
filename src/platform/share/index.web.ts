import { clipboard } from "../clipboard";
import type { Share } from "./api";

export const share: Share = {
  async text(text, title) {
    if (navigator.share) {
      try {
        await navigator.share({ text, title });
        return "shared";
      } catch (error) {
        if ((error as Error).name === "AbortError") return "cancelled";
      }
    }
    return (await clipboard.write(text)) ? "copied" : "failed";
  },
};
