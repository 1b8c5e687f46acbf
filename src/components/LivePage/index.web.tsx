import { useEffect, useImperativeHandle, useRef } from "react";
import { isWebAddress } from "~/core/web";
import type { LivePageProps } from "./api";

const isOwn = (url: string) => new URL(url).origin === location.origin;

/**
 * A page of the web in a frame. It talks to the app if it brings the other end of the channel along; what it posts counts
 * as coming from where the browser says that it is.
 */
export function LivePage({ ref, url, onMessage, onProgress }: LivePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const heard = useRef(onMessage);
  /** Where the page is that has posted last: scripts go there and nowhere else. */
  const origin = useRef<string>(undefined);
  const first = useRef(url);
  useEffect(() => {
    heard.current = onMessage;
  });

  const run = (script: string, to = origin.current) =>
    to && frame.current?.contentWindow?.postMessage({ run: script }, to);
  useImperativeHandle(ref, () => ({
    run,
    reload: () => run("location.reload()"),
    goBack: () => run("history.back()"),
    goForward: () => run("history.forward()"),
  }));

  useEffect(() => {
    const listen = ({ source, origin: sender, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || typeof data?.data !== "string") return;
      origin.current = sender;
      // The path is the page's own word; its host is not.
      const page = typeof data.page === "string" && data.page.startsWith(`${sender}/`) ? data.page : `${sender}/`;
      heard.current?.(data.data, page);
    };
    addEventListener("message", listen);
    return () => removeEventListener("message", listen);
  }, []);

  // Replaced in place: otherwise each page would cost the person one more Back in the app.
  useEffect(() => {
    if (url !== first.current) frame.current?.contentWindow?.location.replace(url);
    first.current = url;
  }, [url]);

  if (!isWebAddress(url) || isOwn(url)) return undefined;
  return (
    <iframe
      ref={frame}
      title={new URL(url).hostname}
      src={first.current}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      onLoad={() => onProgress?.(1)}
      style={{ flex: 1, border: 0, backgroundColor: "#FFFFFF" }}
    />
  );
}
