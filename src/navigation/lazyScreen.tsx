import { type ComponentType, useEffect, useState } from "react";
import { View } from "react-native";
import { useColors } from "~/components/useColors";
import { LoadFailed } from "~/screens/start/LoadFailed";

interface Source {
  Screen?: ComponentType;
  load: () => Promise<void>;
}

const sources: Source[] = [];

function LazyScreen({ source }: { source: Source }) {
  const colors = useColors();
  const [state, setState] = useState<"loading" | "ready" | "failed">("loading");

  useEffect(() => {
    if (state !== "loading") return;
    source.load().then(
      () => setState("ready"),
      () => setState("failed"),
    );
  }, [source, state]);

  if (source.Screen) return <source.Screen />;
  if (state === "failed") return <LoadFailed onRetry={() => setState("loading")} />;
  return <View style={{ flex: 1, backgroundColor: colors.mainBackground }} />;
}

/** A screen whose code arrives when it is first opened, or before, once the app has nothing better to do. */
export function lazyScreen(load: () => Promise<{ default: ComponentType }>): ComponentType {
  const source: Source = {
    load: async () => {
      source.Screen ??= (await load()).default;
    },
  };
  sources.push(source);
  return () => <LazyScreen source={source} />;
}

/** Fetches the screens that nobody has opened yet, one after the other, so that each opens at once later. */
export async function fetchWaitingScreens() {
  for (const source of sources) await source.load().catch(() => undefined);
}
