import { EventEmitter } from "eventemitter3";
import type { TextIn } from "~/i18n/keys";

type Kind = "success" | "error" | "loading";
type PlainText = TextIn<"globalToast">;
type Message =
  | [kind: Kind, key: PlainText, params?: Record<string, never>, duration?: number]
  | [kind: Kind, key: "walletConnectSwitchingChain", params: { chainName: string }, duration?: number];

/** Toasts for code that is not a screen. The texts are keys of the translation group "globalToast". */
export const globalToastEventHub = new EventEmitter<{
  message: (...message: Message) => void;
  loading: (titleKey: PlainText, descriptionKey: PlainText) => void;
  offLoading: () => void;
  /** How something has ended that was begun earlier. The texts are ready to be read. */
  ending: (isDone: boolean, title: string, description: string) => void;
}>();

export const EVENT_STATUS_PIVORA = "Ready";

/** Tells whether the prediction game's contract signers are ready. */
export const pivoraEvent = new EventEmitter<{
  [EVENT_STATUS_PIVORA]: (status: { singerReady: boolean; type: "Pivora" | "Pivora-VUZ" }) => void;
}>();

/** The request screens answer the WalletConnect managers here, one hub for each protocol version. */
export const walletConnectHub = new EventEmitter();
export const walletConnectHubV2 = new EventEmitter();
