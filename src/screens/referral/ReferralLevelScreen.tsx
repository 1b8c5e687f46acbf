/*
 * Shows the referral levels of the main wallet, with the first level apart from the deeper ones.
 * The first is a card of its own that opens the list of friends; the others share one block and
 * cannot be pressed. The levels are read from the store, and pulling the page down dispatches a
 * new fetch whose result comes back through the same selector.
 */
import { useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { SScrollView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { createStyles, MARGIN } from "~/components/styles";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { staticDispatch } from "~/store/access";
import { fetchReferralInfo } from "~/store/referral/actions";
import { referralLevelsSelector } from "~/store/referral/selectors";
import { LevelFacts } from "./LevelBadge";

/** The main wallet's friends, their friends, and so on. */
export default function ReferralLevelScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  // The split relies on the selector's order, with level 1 in front, because the card leads to the
  // page for that level. An empty list leaves first undefined and deeper empty, so neither block
  // is drawn.
  const [first, ...deeper] = useSelector(referralLevelsSelector);
  const [refreshing, setRefreshing] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    staticDispatch(fetchReferralInfo());
    // The spinner runs for a fixed second and does not wait for the fetch; new counts may appear
    // before or after it stops.
    setTimeout(setRefreshing, 1000, false);
  };
  // Shared by the card and the block, so that both have the same background. Inside the block a
  // line is drawn above every row but the first: with levels 2, 3 and 4 that makes two lines.
  const ground = { backgroundColor: colors.setting_item_color };
  return (
    <Page fills title={t("referralLevelScreen.title")}>
      <SScrollView refreshing={refreshing} onRefresh={refresh} contentContainerStyle={styles.list}>
        {first && (
          <Touchable
            onPress={() => NavigationService.navigate(Screen_Name.ReferralLevelDetail)}
            style={[styles.block, styles.row, ground]}
          >
            <LevelFacts entry={first} />
            <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />
          </Touchable>
        )}
        {deeper.length > 0 && (
          <View style={[styles.block, ground]}>
            {deeper.map((entry, at) => (
              <View
                key={entry.level}
                style={[styles.row, at > 0 && { borderTopWidth: 1, borderColor: colors.separator2 }]}
              >
                <LevelFacts entry={entry} />
              </View>
            ))}
          </View>
        )}
      </SScrollView>
    </Page>
  );
}

const styles = createStyles({
  list: { gap: 12, paddingHorizontal: MARGIN, paddingVertical: 8 },
  block: { borderRadius: 16, paddingHorizontal: 16 },
  row: { flexDirection: "row", alignItems: "center", minHeight: 72 },
});
