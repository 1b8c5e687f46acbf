import { useEffect, useImperativeHandle, useRef } from "react";
import { isWebAddress } from "~/core/web";
import type { LivePageProps } from "./api";
import { startTrail } from "./trail";

const isOwn = (url: string) => new URL(url).origin === location.origin;

/** A page that has the scripts says something again half a second after it has loaded. */
const TIMEOUT_MS = 1000;

/** Whether anything answers at an address. The answer itself cannot be read. */
const answers = (url: string) =>
  fetch(url, { method: "HEAD", mode: "no-cors", credentials: "omit", referrerPolicy: "no-referrer" }).then(
    () => true,
    () => false,
  );

/**
 * A page of the web in a frame. It talks to the app if it brings the other end of the channel along; what it posts counts
 * as coming from where the browser says that it is.
 */
export function LivePage({ ref, url, ...listeners }: LivePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const heard = useRef(listeners);
  /** Where the page is that has posted last: scripts go there and nowhere else. */
  const origin = useRef<string>(undefined);
  const first = useRef(url);
  const trail = useRef(startTrail(url));
  const silence = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    heard.current = listeners;
  });

  const run = (script: string, to = origin.current) =>
    to && frame.current?.contentWindow?.postMessage({ run: script }, to);
  // Replaced in place: otherwise each page would cost the user one more Back in the app.
  const open = (next: string | undefined) => {
    if (!next) return;
    heard.current.onProgress?.(0.1);
    frame.current?.contentWindow?.location.replace(next);
  };
  const step = (by: -1 | 1) => {
    open(trail.current.step(by));
    heard.current.onMove?.(trail.current.place());
  };
  useImperativeHandle(ref, () => ({
    run,
    reload: () => open(trail.current.place().url),
    goBack: () => step(-1),
    goForward: () => step(1),
  }));

  useEffect(() => {
    const listen = ({ source, origin: sender, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || typeof data?.data !== "string") return;
      // A sandboxed page has no origin.
      if (!isWebAddress(sender)) return;
      clearTimeout(silence.current);
      silence.current = undefined;
      heard.current.onSilence?.(false);
      origin.current = sender;
      // The path is the page's own word; its host is not.
      const page = typeof data.page === "string" && data.page.startsWith(`${sender}/`) ? data.page : `${sender}/`;
      trail.current.reach(page);
      heard.current.onMove?.(trail.current.place());
      heard.current.onMessage?.(data.data, page);
    };
    addEventListener("message", listen);
    return () => {
      removeEventListener("message", listen);
      clearTimeout(silence.current);
      silence.current = undefined;
    };
  }, []);

  useEffect(() => {
    if (url !== first.current) {
      trail.current = startTrail(url);
      frame.current?.contentWindow?.location.replace(url);
    }
    first.current = url;
  }, [url]);

  // Loaded, or failed: a frame does not say which. A page that says nothing is looked for once more.
  const loaded = () => {
    clearTimeout(silence.current);
    const mine = setTimeout(async () => {
      heard.current.onSilence?.(true);
      const { url: silent } = trail.current.place();
      const isThere = await answers(silent);
      if (!isThere && silence.current === mine) heard.current.onError?.(silent);
    }, TIMEOUT_MS);
    silence.current = mine;
    heard.current.onProgress?.(1);
  };

  if (!isWebAddress(url) || isOwn(url)) return undefined;
  return (
    <iframe
      ref={frame}
      title={new URL(url).hostname}
      src={first.current}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      onLoad={loaded}
      style={{ flex: 1, border: 0, backgroundColor: "#FFFFFF" }}
    />
  );
}
