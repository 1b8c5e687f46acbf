import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { Touchable } from "./Touchable";

/** Empties the field that it stands in. */
export function ClearButton({ onPress }: { onPress: () => void }) {
  const { textSub } = useColors();
  const { t } = useTranslation();
  return (
    <Touchable aria-label={t("fieldClear")} onPress={onPress} style={styles.button}>
      <AppIcon name="close-round" size={20} color={textSub} />
    </Touchable>
  );
}

const styles = createStyles({
  // As large as a finger without making the field any taller.
  button: { width: 44, height: 44, marginVertical: -12, alignItems: "center", justifyContent: "center" },
});
