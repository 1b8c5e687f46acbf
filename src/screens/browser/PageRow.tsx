/*
 * Draws one page as a row with two separate press areas, one that opens it and one at the end that
 * may remove it. It knows neither store nor navigation: lists of tabs, favourites, history and
 * suggestions can share it because the caller says what both presses do. Look and fallback picture
 * are the caller's choice as well.
 */
import { View } from "react-native";
import { linkInk } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages, type Picture } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { pressOnce } from "~/components/sheets/swallowTaps";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { endOfHost, getDomain } from "~/core/web";
import { useTranslation } from "~/i18n";

/**
 * Takes the few fields it needs, so that tabs, bookmarks and dapps fit alike, whether their
 * picture is called icon or logo.
 */
type PageRowProps = {
  page: { url: string; icon?: string; logo?: string };
  /** For a page without a picture of its own. */
  fallback?: Picture;
  /** On a raised surface. The page in front has an edge around it. */
  look?: "plain" | "card" | "active";
  /**
   * Covers the picture and the words, but not the end of the row, so removing a page does not open
   * it as well.
   */
  onPress: () => void;
  /** Takes the page off the list. Without it the row ends in a chevron. */
  onRemove?: () => void;
};

/** A page in a list: its host, and its address below. */
export function PageRow({ page, fallback = AppImages.duckduckgo, look = "plain", onPress, onRemove }: PageRowProps) {
  const colors = useColors();
  const { t } = useTranslation();
  // Is shown shortened as the title, and in full in the label of the remove button, which would
  // otherwise sound the same in each row.
  const domain = getDomain(page.url);
  const isRaised = look !== "plain";
  // A raised row has its border of 2 even when it is not in front, in the colour of its own
  // background. Becoming active changes the colour alone, and nothing moves. The picture is picked
  // with || and not ??, so that an empty icon gives way to the logo, too.
  return (
    <View
      style={[
        styles.row,
        isRaised
          ? [styles.card, { backgroundColor: colors.secondBackground, borderColor: colors.secondBackground }]
          : { borderColor: colors.seperator, borderBottomWidth: 1 },
        look === "active" && { borderColor: colors.primary },
      ]}
    >
      <Touchable aria-current={look === "active" || undefined} onPress={onPress} style={styles.page}>
        <VYNImage source={{ uri: page.icon || page.logo }} defaultSource={fallback} style={styles.icon} />
        <View style={styles.words}>
          <TextVYN semiBold numberOfLines={1} ellipsizeMode="head">
            {endOfHost(domain, 28)}
          </TextVYN>
          <TextVYN typo="caption" color={linkInk(colors)} numberOfLines={1}>
            {page.url}
          </TextVYN>
        </View>
      </Touchable>
      {onRemove ? (
        <Touchable
          aria-label={t("browserScreen.remove", { page: domain })}
          onPress={pressOnce(onRemove)}
          style={styles.remove}
        >
          <AppIcon name="close-round" size={20} color={colors.textSub} />
        </Touchable>
      ) : (
        <View style={styles.remove}>
          <AppIcon name="chevron_right-round" color={colors.gray4} />
        </View>
      )}
    </View>
  );
}

/**
 * The end of the row is 44 wide with the cross as well as with the chevron, so the words have the
 * same room in both.
 */
const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center" },
  card: { borderWidth: 2, borderRadius: 16, paddingLeft: 12 },
  page: { flex: 1, flexDirection: "row", alignItems: "center", gap: 12, minHeight: 64, paddingVertical: 8 },
  icon: { width: 40, height: 40, borderRadius: 20 },
  words: { flex: 1 },
  remove: { width: 44, height: 44, alignItems: "center", justifyContent: "center" },
});
