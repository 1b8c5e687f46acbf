/*
 * Compares the height of the content with the visible height and the scroll position, and lays a
 * fade over the lower edge while enough is left below. The three numbers arrive from separate
 * events of the scroll view and meet in the render.
 */
import { type ReactNode, useState } from "react";
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from "react-native";
import { Gradient } from "./images/Gradient";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

/**
 * All of something, however long: it scrolls by itself, so that what stands below it stays in reach. Its edge fades for as
 * long as there is more.
 */
export function ScrollBox({ label, children }: { label: string; children: ReactNode }) {
  // Has to be a six-digit hex colour: the fade appends `00` to it to get the same colour fully
  // transparent.
  const { setting_item_color: fill } = useColors();
  // Height of the whole content, padding included. With 500 here and 200 visible, 300 are left at
  // the top and the fade shows; from a scroll position of 292 on, 8 or less are left and it goes.
  const [end, setEnd] = useState(0);
  const [height, setHeight] = useState(0);
  const [top, setTop] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return (
    <View style={styles.block}>
      <TextVYN sub>{label}</TextVYN>
      <ScrollView
        nestedScrollEnabled
        style={[styles.scroll, { backgroundColor: fill }]}
        contentContainerStyle={styles.padding}
        onLayout={measure}
        onContentSizeChange={(_width, next) => setEnd(next)}
        onScroll={({ nativeEvent }) => setTop(nativeEvent.contentOffset.y)}
        scrollEventThrottle={50}
      >
        {children}
      </ScrollView>
      {end - top - height > 8 && (
        <View style={styles.edge}>
          <Gradient colors={[`${fill}00`, fill]} stops={[0, 1]} angle={180} style={StyleSheet.absoluteFill} />
        </View>
      )}
    </View>
  );
}

/**
 * The fade lies over the last lines, so it lets touches through, and it repeats the box's corner
 * radius to stay within its shape.
 */
const styles = createStyles({
  block: { gap: 4 },
  scroll: { maxHeight: 200, borderRadius: 16 },
  padding: { padding: 16, gap: 8 },
  edge: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 0,
    height: 56,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
    overflow: "hidden",
    pointerEvents: "none",
  },
});
