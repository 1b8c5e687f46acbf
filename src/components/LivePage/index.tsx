import { useImperativeHandle, useRef, useState } from "react";
import { WebView } from "react-native-webview";
import { APP_SCHEMES, isWebAddress } from "~/core/web";
import type { LivePageProps } from "./api";

/** A page of the web that the app talks to. */
export function LivePage({ ref, url, script, userAgent, mayOpen, ...listeners }: LivePageProps) {
  const { onMessage, onProgress, onMove, onError } = listeners;
  const view = useRef<WebView>(null);
  /** Android ends a page that takes too much memory, and its view with it. */
  const [life, setLife] = useState(0);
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
      key={life}
      ref={view}
      testID="browser-webview"
      source={{ uri: url }}
      userAgent={userAgent}
      // A link to the app is followed by the app, which knows then that a page has led there. Whatever is on no list is the
      // system's matter: mail, phone, other apps.
      originWhitelist={["http://*", "https://*", ...APP_SCHEMES.map((scheme) => `${scheme}:*`)]}
      injectedJavaScriptBeforeContentLoaded={script}
      injectedJavaScriptBeforeContentLoadedForMainFrameOnly
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data, nativeEvent.url)}
      onLoadStart={() => onProgress?.(0)}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onNavigationStateChange={onMove}
      onError={({ nativeEvent }) => onError?.(nativeEvent.url)}
      onContentProcessDidTerminate={() => view.current?.reload()}
      onRenderProcessGone={() => setLife(life + 1)}
      onShouldStartLoadWithRequest={({ url: next, isTopFrame }) =>
        !isTopFrame || ((mayOpen?.(next) ?? true) && isWebAddress(next))
      }
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      decelerationRate="normal"
      sharedCookiesEnabled
    />
  );
}
