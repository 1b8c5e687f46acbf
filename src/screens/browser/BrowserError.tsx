/*
 * Covers its parent from edge to edge in the main background colour, so that what was loaded below
 * does not show around the message, and hands a press on the button to the caller, which decides
 * what trying again means.
 */
import { StyleSheet, View } from "react-native";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

/** Over a page that could not be loaded. */
export function BrowserError({ onTryAgain }: { onTryAgain: () => void }) {
  const { t } = useTranslation();
  const { mainBackground } = useColors();
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: mainBackground }]}>
      <EmptyState
        picture={AppImages.error_page}
        action={{ label: t("browserScreen.errorPageButton"), onPress: onTryAgain }}
      >
        {t("browserScreen.errorPageLabel")}
      </EmptyState>
    </View>
  );
}
