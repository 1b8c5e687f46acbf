import { useNavigation } from "@react-navigation/native";
import { Component, type ComponentType, type ReactNode, useEffect, useState } from "react";
import { saveLogOnSentry } from "~/services/crashLog";
import { NavigationService } from "~/services/navigation";
import { LoadFailed } from "./LoadFailed";

interface Source {
  Screen?: ComponentType;
  load: () => Promise<void>;
}

const sources: Source[] = [];

/** A screen that breaks, over half a message say, is left again and takes nothing else with it. */
class Guard extends Component<{ onBreak: () => void; children: ReactNode }, { isBroken: boolean }> {
  static getDerivedStateFromError = () => ({ isBroken: true });
  state = { isBroken: false };

  componentDidCatch(error: unknown) {
    saveLogOnSentry(`screen ${NavigationService.getCurrentRoute()} - ${error}`);
    this.props.onBreak();
  }

  render() {
    if (!this.state.isBroken) return this.props.children;
    return <LoadFailed isBroken onRetry={() => this.setState({ isBroken: false })} />;
  }
}

function LazyScreen({ source }: { source: Source }) {
  const { isFocused } = useNavigation();
  // A screen that is there already is drawn once, not again when it is "ready".
  const [state, setState] = useState<"loading" | "ready" | "failed">(source.Screen ? "ready" : "loading");

  useEffect(() => {
    if (state !== "loading") return;
    source.load().then(
      () => setState("ready"),
      () => setState("failed"),
    );
  }, [source, state]);

  // Not what has opened over it, such as a dapp's question.
  const leave = () => {
    if (isFocused()) NavigationService.goBack();
  };
  if (source.Screen) {
    return (
      <Guard onBreak={leave}>
        <source.Screen />
      </Guard>
    );
  }
  if (state === "failed") return <LoadFailed onRetry={() => setState("loading")} />;
  return null;
}

/** A screen whose code is loaded when it is first opened, or earlier while the app is idle. */
export function lazyScreen(load: () => Promise<{ default: ComponentType }>): ComponentType {
  const source: Source = {
    load: async () => {
      source.Screen ??= (await load()).default;
    },
  };
  sources.push(source);
  return () => <LazyScreen source={source} />;
}

/** Loads the screens that have not been opened yet, one after the other, so that each opens at once later. */
export async function fetchWaitingScreens() {
  for (const source of sources) await source.load().catch(() => undefined);
}
