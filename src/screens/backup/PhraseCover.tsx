/*
 * Draws a panel that fills its parent up to a narrow rim, with a blurred picture behind a warning
 * and a button. It keeps no state: the button calls onReveal, and it is for the parent to stop
 * rendering the cover.
 */
import { Image, StyleSheet, View } from "react-native";
import { isLight } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

/** Lies over the words until their owner wants to see them. */
export function PhraseCover({ onReveal }: { onReveal: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  // The picture comes first, so the texts and the button are drawn over it. It is positioned
  // absolutely and takes no room, which leaves the others centred as if it were not there.
  return (
    <View style={[styles.cover, { backgroundColor: colors.mainBackground }]}>
      <Image
        source={isLight(colors) ? AppImages.splash : AppImages.splash_dark}
        blurRadius={25}
        resizeMode="cover"
        style={[StyleSheet.absoluteFill, styles.picture]}
      />
      <TextVYN bold textAlign="center">
        {t("backupScreen.titleWarning")}
      </TextVYN>
      <TextVYN typo="caption" textAlign="center">
        {t("backupScreen.descriptionWarning")}
      </TextVYN>
      <Touchable onPress={onReveal} style={[styles.view, { backgroundColor: colors.toogleButton }]}>
        <AppIcon name="remove_red_eye-outlined" size={20} color={colors.text} />
        <TextVYN semiBold>{t("backupScreen.viewLabel")}</TextVYN>
      </Touchable>
    </View>
  );
}

/**
 * The radius of 13 is the 16 of the box in BackupScreen less the inset of 3, so the corners of
 * both follow each other. Hidden overflow cuts the picture to that shape.
 */
const styles = createStyles({
  cover: {
    position: "absolute",
    top: 3,
    right: 3,
    bottom: 3,
    left: 3,
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    paddingHorizontal: 24,
    borderRadius: 13,
    overflow: "hidden",
  },
  // Pale enough for the words on it.
  picture: { width: "100%", height: "100%", opacity: 0.35 },
  view: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    minHeight: 44,
    marginTop: 8,
    paddingHorizontal: 24,
    borderRadius: 22,
  },
});
