import { useEffect, useMemo } from "react";
import { Animated, View } from "react-native";
import { glide } from "~/components/motion";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { PinCode } from "./PinCode";
import { KeyboardVYN } from "./PinKeys";
import type { PinEntry } from "./usePinEntry";

type PinPadProps = {
  entry: PinEntry;
  light?: boolean;
  error?: string;
  /** The dots shake their head whenever this grows. */
  failures?: number;
};

/** The middle of every screen that asks for a PIN: the dots, what went wrong, and the keys. */
export function PinPad({ entry, light, error, failures = 0 }: PinPadProps) {
  const shift = useMemo(() => new Animated.Value(0), []);
  useEffect(() => {
    if (!failures) return;
    const swing = (toValue: number) => glide(shift, { toValue, duration: 50 });
    const shake = Animated.sequence([-12, 12, -8, 8, 0].map(swing));
    shake.start();
    return () => shake.reset();
  }, [failures, shift]);

  return (
    <View style={styles.frame}>
      <Animated.View style={{ transform: [{ translateX: shift }] }}>
        <PinCode value={entry.value} light={light} containerStyle={styles.dots} />
      </Animated.View>
      <View style={styles.message} aria-live="polite">
        {error ? (
          <TextVYN danger textAlign="center">
            {error}
          </TextVYN>
        ) : undefined}
      </View>
      <KeyboardVYN onChangeText={entry.add} onDeleteText={entry.erase} />
    </View>
  );
}

const styles = createStyles({
  frame: { alignSelf: "stretch", alignItems: "center", paddingHorizontal: 16 },
  dots: { width: 252 },
  // Kept free, so that a message does not push the keys away under the finger.
  message: { minHeight: 56, justifyContent: "center", paddingHorizontal: 16 },
});
