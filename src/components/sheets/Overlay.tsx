import { type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { Animated, Easing, Pressable, StyleSheet, View, type ViewStyle } from "react-native";
import { OS } from "~/platform/device/os";
import { AboveKeyboard } from "../AboveKeyboard";
import { raisedColors } from "../colors";
import { glide } from "../motion";
import { COLUMN } from "../styles";
import { FixedColors, useColors } from "../useColors";
import { swallowSecondTap } from "./swallowTaps";
import { useBack } from "./useBack";
import { useDialogFocus } from "./useDialogFocus";
import { useInert } from "./useInert";
import { Arrived } from "./useSeen";
import { useSwipeDown } from "./useSwipeDown";

export interface OverlayLook {
  /** A sheet at the bottom edge, a box in the middle, something that finds its own place, or the whole screen. */
  placement?: "bottom" | "center" | "anchored" | "full";
  /** Only its own buttons close it: no tap outside, no swipe, no Back. */
  locked?: boolean;
  /** A swipe closes it from anywhere, not only by its grab bar. Not for contents that scroll. */
  swipeBody?: boolean;
  /** A sheet without round corners. */
  square?: boolean;
  /** What a screen reader calls it. Without one, the content says by itself what it is. */
  label?: string;
  backgroundColor?: string;
}

type OverlayProps = OverlayLook & {
  visible: boolean;
  /** The user wants it gone. */
  onDismiss: () => void;
  /** It has moved out of sight. */
  onGone: () => void;
  children: ReactNode;
};

/** A dimmed screen with something on top. It slides in when it is mounted and out when it is no longer visible. */
export function Overlay(props: OverlayProps) {
  const { visible, onDismiss, onGone, placement = "bottom", locked, swipeBody, square, label } = props;
  const ground = useColors();
  const colors = placement === "full" ? ground : raisedColors(ground);
  const [height, setHeight] = useState(OS.Height);
  const shown = useMemo(() => new Animated.Value(0), []);
  const panel = useRef<View>(null);
  const dismiss = () => {
    if (visible && !locked) onDismiss();
  };
  const { pulled, panHandlers } = useSwipeDown(dismiss);
  useDialogFocus(panel, dismiss);
  useBack(visible, dismiss);
  // On its way out it takes no more presses: nothing in it can be confirmed twice, and what lies below hears them.
  useInert(panel, !visible);

  const pressed = useRef({ x: 0, y: 0, at: 0 });
  useEffect(() => {
    const { x, y, at } = pressed.current;
    if (!visible && Date.now() - at < 1000) swallowSecondTap(x, y);
  }, [visible]);

  // Until then it takes no answer: the second tap on whatever opened it would land beside it, and close it at once.
  const [hasArrived, setHasArrived] = useState(false);
  const gone = useRef(onGone);
  useEffect(() => {
    gone.current = onGone;
  });
  useEffect(() => {
    if (visible) setHasArrived(false);
    const move = glide(shown, {
      toValue: visible ? 1 : 0,
      duration: visible ? 240 : 180,
      easing: visible ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic),
    });
    move.start(({ finished }) => {
      if (!finished) return;
      if (visible) setHasArrived(true);
      else gone.current();
    });
    return () => move.stop();
  }, [visible, shown]);

  const inMiddle = placement === "center";
  const floats = inMiddle || placement === "anchored";
  const slide = { translateY: shown.interpolate({ inputRange: [0, 1], outputRange: [height, 0] }) };
  const grow = { scale: shown.interpolate({ inputRange: [0, 1], outputRange: [0.94, 1] }) };
  const fill = props.backgroundColor ?? (floats ? "transparent" : colors.mainBackground);

  return (
    <AboveKeyboard
      style={[StyleSheet.absoluteFill, inMiddle ? styles.middle : styles.bottom]}
      pointerEvents={visible ? "auto" : "none"}
      // Only looks on: whatever is pressed takes the press itself.
      onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }) => {
        pressed.current = { x: pageX, y: pageY, at: Date.now() };
        return false;
      }}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, ownLayer, { opacity: shown }]}>
        <Pressable
          style={styles.fill}
          onPress={() => hasArrived && dismiss()}
          tabIndex={-1}
          aria-hidden
          testID="backdrop"
        />
      </Animated.View>
      <Animated.View
        ref={panel}
        role={label ? "dialog" : undefined}
        aria-modal={label ? true : undefined}
        aria-label={label}
        accessibilityViewIsModal
        // Beside a box that floats, the screen behind it takes the tap.
        pointerEvents={floats ? "box-none" : "auto"}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          asOnPhones,
          styles[`${placement}Panel`],
          square && styles.square,
          { backgroundColor: fill },
          inMiddle && { transform: [grow] },
          floats ? { opacity: shown } : { transform: [slide, { translateY: pulled }] },
        ]}
        {...(swipeBody && !locked ? panHandlers : undefined)}
      >
        {placement === "bottom" && (
          // It takes the press at once: a quick mouse has left the bar before the pull is known as one.
          <View style={styles.grip} {...(locked ? undefined : panHandlers)} onStartShouldSetResponder={() => !locked}>
            <View style={[styles.grabBar, { backgroundColor: colors.fourBackground }]} />
          </View>
        )}
        <Arrived.Provider value={hasArrived}>
          <FixedColors.Provider value={colors}>{props.children}</FixedColors.Provider>
        </Arrived.Provider>
      </Animated.View>
    </AboveKeyboard>
  );
}

// A mouse that pulls the panel marks no text.
const asOnPhones = { userSelect: "none" } as unknown as ViewStyle;
// Without a layer of its own, Chromium dims what shows beside round corners twice.
const ownLayer = { willChange: "opacity" } as unknown as ViewStyle;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bottom: { justifyContent: "flex-end" },
  middle: { justifyContent: "center" },
  backdrop: { backgroundColor: "#0009" },
  bottomPanel: {
    ...COLUMN,
    maxHeight: "92%",
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: "hidden",
    paddingBottom: OS.HAS_NOTCH ? 24 : 8,
  },
  square: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  centerPanel: COLUMN,
  anchoredPanel: StyleSheet.absoluteFill,
  fullPanel: { flex: 1 },
  grip: { height: 29, alignItems: "center", justifyContent: "center" },
  grabBar: { width: 77, height: 5, borderRadius: 3 },
});
