import { type ReactNode, type Ref, useEffect, useImperativeHandle, useMemo, useRef } from "react";
import { Animated, PanResponder, Platform, StyleSheet, View, type ViewStyle } from "react-native";
import { glide } from "~/components/motion";
import { useDragEnd } from "~/components/useDragEnd";

export interface SwipeableRowHandle {
  closeAnimation(): void;
}

export interface SwipeableRowProps<Row> {
  ref?: Ref<SwipeableRowHandle>;
  children: ReactNode;
  /** What lies under the right end of the row, and how wide it is. */
  renderRightComponet: ReactNode;
  width?: number;
  data: Row;
  /** The row that is open now: at most one is. */
  itemSwiped?: Row;
  setItemSwiped: (row: Row) => void;
  disableGesture?: boolean;
}

const FRICTION = 1.25;
/** Released further open than this, the row opens all the way. */
const ENOUGH = 40;

/** A row that uncovers its buttons when it is pushed to the left. */
export function SwipeableRowContainerRef<Row>(props: SwipeableRowProps<Row>) {
  const { ref, children, renderRightComponet, width = 192, data, itemSwiped, disableGesture } = props;
  const moved = useMemo(() => new Animated.Value(0), []);
  const opened = useRef(0);
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });

  const { slide, panHandlers } = useMemo(() => {
    const slide = (to: number) => {
      opened.current = to;
      glide(moved, { toValue: -to, duration: 180 }).start();
    };
    const place = (dx: number) => Math.min(width, Math.max(0, opened.current - dx / FRICTION));
    const release = (dx: number) => slide(place(dx) > ENOUGH ? width : 0);
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        Math.abs(dx) > 8 && Math.abs(dx) > 2 * Math.abs(dy) && (dx < 0 || opened.current > 0),
      onPanResponderGrant: () => {
        const { data, setItemSwiped } = latest.current;
        if (!opened.current) setItemSwiped(data);
      },
      onPanResponderMove: (_, { dx }) => moved.setValue(-place(dx)),
      onPanResponderRelease: (_, { dx }) => release(dx),
      onPanResponderTerminate: (_, { dx }) => release(dx),
      // The list around it may not take a swipe over that has begun.
      onPanResponderTerminationRequest: () => false,
    });
    return { slide, panHandlers };
  }, [moved, width]);

  const row = useRef<View>(null);
  useDragEnd(row, panHandlers);

  useImperativeHandle(ref, () => ({ closeAnimation: () => slide(0) }), [slide]);
  const isOther = itemSwiped !== undefined && itemSwiped !== data;
  useEffect(() => {
    if (isOther && opened.current) slide(0);
  }, [isOther, slide]);

  const follow = moved.interpolate({ inputRange: [-width, 0], outputRange: [0, width], extrapolate: "clamp" });
  return (
    <View style={styles.frame}>
      <Animated.View
        ref={row}
        style={[styles.row, { transform: [{ translateX: moved }] }]}
        {...(disableGesture ? undefined : panHandlers)}
      >
        {children}
      </Animated.View>
      {!disableGesture && (
        <Animated.View
          style={[styles.actions, { width, transform: [{ translateX: follow }] }]}
          // A key press reaches what a finger has to uncover first.
          onFocus={() => slide(width)}
          onBlur={() => slide(0)}
        >
          {renderRightComponet}
        </Animated.View>
      )}
    </View>
  );
}

// A browser scrolls to what gets the focus, even where nothing can scroll, unless it is clipped. Nor is a pushed row text
// to be marked.
const inBrowser = { overflow: "clip", userSelect: "none" } as unknown as ViewStyle;

const styles = StyleSheet.create({
  frame: Platform.OS === "web" ? inBrowser : { overflow: "hidden" },
  // Over its buttons, and still met before them by Tab and by screen readers.
  row: { zIndex: 1 },
  actions: { position: "absolute", top: 0, right: 0, bottom: 0 },
});
