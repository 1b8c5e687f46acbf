import { View } from "react-native";
import { useTranslation } from "~/i18n";
import { warningInk } from "./colors";
import { AppIcon } from "./icons/AppIcon";
import { missingSetting, type Setting } from "./missingSetting";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";
import { useColors } from "./useColors";

type NoticeProps = {
  children: string;
  /** Fetches again what is missing. */
  onRetry?: () => void;
  /** The build setting without which no try can help. */
  needs?: Setting;
};

/** A word about what stands below it: that it may be old, or not all. */
export function Notice({ children, onRetry, needs }: NoticeProps) {
  const { t } = useTranslation();
  const lack = needs && missingSetting(needs);
  return (
    <View style={styles.row}>
      <AppIcon name="error_outline-round" size={14} color={warningInk(useColors())} />
      <TextVYN typo="caption" sub flexShrink={1}>
        {lack ?? children}
      </TextVYN>
      {onRetry && !lack && (
        <Touchable small onPress={onRetry} style={styles.retry}>
          <TextVYN typo="caption" semiBold accented>
            {t("offlineScreen.tryAgainButtonLabel")}
          </TextVYN>
        </Touchable>
      )}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", gap: 6, paddingBottom: 4 },
  retry: { justifyContent: "center" },
});
