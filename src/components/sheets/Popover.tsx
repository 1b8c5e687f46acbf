/*
 * Opens a card next to a control, inside a `Sheet` that covers the area around it. The card's
 * frame is laid out first and empty; its layout event measures frame and control, and only then is
 * the card drawn at the place found.
 */
import { type ReactNode, type Ref, type RefObject, useRef, useState } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";
import { createStyles, MARGIN } from "../styles";
import { useColors } from "../useColors";
import { Sheet, type SheetHandle } from "./Sheet";

type PopoverProps = {
  ref?: Ref<SheetHandle>;
  /** The control that it belongs to. It opens towards the middle of the screen from there. */
  anchor: RefObject<View | null>;
  /** What a screen reader calls it. */
  label: string;
  children: ReactNode;
};

/** A small menu beside the control that opens it. */
export const Popover = ({ ref, anchor, label, children }: PopoverProps) => (
  <Sheet ref={ref} placement="anchored" label={label} closesWithApp>
    <Card anchor={anchor}>{children}</Card>
  </Sheet>
);

function Card({ anchor, children }: Pick<PopoverProps, "anchor" | "children">) {
  const { mainBackground } = useColors();
  const frame = useRef<View>(null);
  const [place, setPlace] = useState<ViewStyle>();

  // Both are measured in window coordinates, since the control lies outside this frame. If either
  // is not mounted, no place is set and the card stays undrawn.
  const findPlace = () =>
    frame.current?.measureInWindow((left, top, width, height) =>
      anchor.current?.measureInWindow((x, y, across, down) => {
        const [fromLeft, fromTop] = [x - left, y - top];
        // In a 400 by 800 frame at the origin, a 40 by 40 control at x 340, y 100 has 340 to its
        // left, 20 to its right, 100 above and 660 below. The card is therefore held by its right
        // edge, 20 in or `MARGIN` if that is more, with its top at 100 + 40 + 8 = 148.
        const [fromRight, fromBottom] = [width - fromLeft - across, height - fromTop - down];
        setPlace({
          ...(fromLeft < fromRight ? { left: Math.max(MARGIN, fromLeft) } : { right: Math.max(MARGIN, fromRight) }),
          ...(fromTop < fromBottom ? { top: fromTop + down + GAP } : { bottom: fromBottom + down + GAP }),
        });
      }),
    );

  // The frame stays mounted without a place, because its own layout event is what starts the
  // measuring. With "box-none" it takes no taps itself, so those beside the card pass through to
  // what lies behind.
  return (
    <View ref={frame} onLayout={findPlace} style={StyleSheet.absoluteFill} pointerEvents="box-none">
      {place && <View style={[styles.card, place, { backgroundColor: mainBackground }]}>{children}</View>}
    </View>
  );
}

const GAP = 8;

const styles = createStyles({
  card: { position: "absolute", minWidth: 180, maxWidth: "80%", borderRadius: 16, padding: 8 },
});
