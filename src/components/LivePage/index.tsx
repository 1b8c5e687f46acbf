import { useImperativeHandle, useRef } from "react";
import { WebView } from "react-native-webview";
import { isWebAddress } from "~/core/web";
import type { LivePageProps } from "./api";

/** A page of the web that the app talks to. */
export function LivePage({ ref, url, script, onMessage, onProgress, onError, mayOpen }: LivePageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    run: (text, origin) =>
      view.current?.injectJavaScript(
        origin ? `if (location.origin === ${JSON.stringify(origin)}) { ${text} }\ntrue;` : `${text}\ntrue;`,
      ),
    reload: () => view.current?.reload(),
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
  }));
  if (!isWebAddress(url)) return undefined;
  return (
    <WebView
      ref={view}
      source={{ uri: url }}
      originWhitelist={["http://*", "https://*"]}
      injectedJavaScriptBeforeContentLoaded={script}
      injectedJavaScriptBeforeContentLoadedForMainFrameOnly
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data, nativeEvent.url)}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onError={onError}
      onContentProcessDidTerminate={() => view.current?.reload()}
      onShouldStartLoadWithRequest={({ url: next }) => isWebAddress(next) && (mayOpen?.(next) ?? true)}
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      sharedCookiesEnabled
    />
  );
}
