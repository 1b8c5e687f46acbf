/*
 * Offers the phone's own pull to refresh in theme colours, or no control at all without
 * `onRefresh`.
 */
import { RefreshControl } from "react-native";
import type { Refresh, RefreshProps } from "./refresh";
import { useColors } from "./useColors";

export function useRefresh({ onRefresh, refreshing = false }: RefreshProps): Refresh {
  const { text, mainBackground } = useColors();
  return {
    refreshControl: onRefresh && (
      <RefreshControl
        refreshing={refreshing}
        onRefresh={onRefresh}
        tintColor={text}
        colors={[text]}
        progressBackgroundColor={mainBackground}
        progressViewOffset={10}
      />
    ),
    // The control is a prop of the scroll view, so nothing needs wrapping.
    around: (scrollView) => scrollView,
  };
}
