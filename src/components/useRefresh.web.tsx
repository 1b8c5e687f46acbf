/*
 * Builds pull to refresh for the browser by wrapping the scroll view. A downward drag that starts
 * with everything at its top moves one animated value, which shifts the content and fades in the
 * spinner. Letting go far enough calls `onRefresh`, and the content glides back either way. From
 * then on `refreshing` alone keeps the spinner visible.
 */
import { type ReactElement, type ReactNode, useEffect, useMemo, useRef } from "react";
import { ActivityIndicator, Animated, PanResponder, StyleSheet, View, type ViewStyle } from "react-native";
import { glide } from "./motion";
import type { Refresh, RefreshProps } from "./refresh";
import { useColors } from "./useColors";

export const useRefresh = ({ onRefresh, refreshing = false }: RefreshProps): Refresh => ({
  // If `onRefresh` comes or goes, the scroll view changes its parent and is mounted anew, losing
  // its state.
  around: (scrollView: ReactElement) =>
    onRefresh ? (
      <PullToRefresh onRefresh={onRefresh} refreshing={refreshing}>
        {scrollView}
      </PullToRefresh>
    ) : (
      scrollView
    ),
});

/**
 * Measured after the halving below: the finger must travel 128.
 */
const enough = 64;
// The browser would reload the page at the end of the same pull, or mark text while a mouse pulls.
const ownPull = { overscrollBehavior: "contain", userSelect: "none" } as unknown as ViewStyle;

/** Whether everything that scrolls between the finger and the frame stands at its top. */
function isAtTop(touched: unknown, frame: View | null) {
  // In the browser the ref of a View holds its DOM element.
  const end = frame as unknown as Element | null;
  for (let element = touched as Element | null; element && element !== end; element = element.parentElement) {
    if (element.scrollTop > 0) return false;
  }
  return true;
}

function PullToRefresh({ onRefresh, refreshing, children }: Required<RefreshProps> & { children: ReactNode }) {
  const colors = useColors();
  const frame = useRef<View>(null);
  const pulled = useMemo(() => new Animated.Value(0), []);
  // The responder is made once and would keep the first `onRefresh`; through the ref it calls the
  // latest.
  const refresh = useRef(onRefresh);
  useEffect(() => {
    refresh.current = onRefresh;
  });

  const { panHandlers } = useMemo(() => {
    const settle = () => glide(pulled, { toValue: 0, duration: 160 }).start();
    return PanResponder.create({
      // The pull must be steep: 30 down and 10 across counts, 30 down and 20 across does not.
      onMoveShouldSetPanResponder: ({ target }, { dx, dy }) =>
        dy > 10 && dy > 2 * Math.abs(dx) && isAtTop(target, frame.current),
      // The rubber band: the further the finger goes, the less follows.
      onPanResponderMove: (_, { dy }) => pulled.setValue(Math.min(96, Math.max(0, dy) * 0.5)),
      onPanResponderRelease: (_, { dy }) => {
        // A pull of 100 gives 50 and only settles. The content stops at 96, after 192 of travel,
        // so the threshold is reached before that. A drag taken over by another responder settles
        // without refreshing.
        if (dy * 0.5 >= enough) refresh.current();
        settle();
      },
      onPanResponderTerminate: settle,
    });
  }, [pulled]);

  // Shows how near the threshold is: at 32 the spinner is half visible, from 64 on fully.
  const spinner = pulled.interpolate({ inputRange: [0, enough], outputRange: [0, 1], extrapolate: "clamp" });
  return (
    <View ref={frame} style={[styles.frame, ownPull]} aria-busy={refreshing} {...panHandlers}>
      <Animated.View style={[styles.frame, { transform: [{ translateY: pulled }] }]}>{children}</Animated.View>
      <Animated.View
        style={[styles.spinner, { opacity: refreshing ? 1 : spinner }]}
        pointerEvents="none"
        aria-hidden={!refreshing}
      >
        <View style={[styles.coin, { backgroundColor: colors.mainBackground }]}>
          <ActivityIndicator size="small" color={colors.text} animating={refreshing} hidesWhenStopped={false} />
        </View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: "hidden" },
  spinner: { position: "absolute", top: 10, left: 0, right: 0, alignItems: "center" },
  coin: { width: 40, height: 40, borderRadius: 20, justifyContent: "center", boxShadow: "0 2px 8px #00000033" },
});
