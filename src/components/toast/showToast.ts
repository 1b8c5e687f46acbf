export type ToastType = "success" | "error" | "loading";

export interface ToastRequest {
  type?: ToastType;
  /** The title line and the message line. */
  text1?: string;
  text2?: string;
  position?: "top" | "bottom";
  /** How far from the bottom edge. */
  bottomOffset?: number;
  /** How long it shows, in milliseconds; `USUAL_TIME` unless told otherwise. */
  visibilityTime?: number;
}

const USUAL_TIME = 2500;
/** For what is seen at a glance. */
export const SHORT_TIME = 1000;

let toast: ToastRequest | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

function change(next: ToastRequest | undefined) {
  clearTimeout(timer);
  toast = next;
  for (const listener of listeners) listener();
}

export const readToast = () => toast;

export function listenToToasts(changed: () => void) {
  listeners.add(changed);
  return () => {
    listeners.delete(changed);
  };
}

/** A short notice at the bottom of the screen. A newer one takes the place of the one that shows. */
export function showToast(request: ToastRequest) {
  change(request);
  timer = setTimeout(hideToast, request.visibilityTime ?? USUAL_TIME);
}

export const hideToast = () => change(undefined);

/** Good news is not left standing on the picture that the system keeps of an app in the background. */
export const hideGoodNews = () => {
  if (toast && (toast.type ?? "success") === "success") hideToast();
};
