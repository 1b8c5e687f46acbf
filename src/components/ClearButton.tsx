import { Pressable } from "react-native";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

/** Empties the field that it stands in. */
export function ClearButton({ onPress }: { onPress: () => void }) {
  const { textSub } = useColors();
  const { t } = useTranslation();
  return (
    <Pressable
      role="button"
      aria-label={t("fieldClear")}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <AppIcon name="close-round" size={20} color={textSub} />
    </Pressable>
  );
}

const styles = createStyles({
  // As large as a finger without making the field any taller.
  button: { width: 44, height: 44, marginVertical: -12, alignItems: "center", justifyContent: "center" },
  pressed: { opacity: 0.5 },
});
