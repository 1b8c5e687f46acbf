/*
 * Shows the top part of the referral page, which changes with two facts: whether the wallet has
 * applied a code and whether it has invited somebody. A wallet with an applied code sees its
 * figures, and the card with the counts opens the levels. A wallet without one gets the field for
 * a friend's code instead. The picture that asks to invite fills in as long as there is no invited
 * friend. Amounts arrive as finished text, so nothing is calculated here.
 */
import { Image, View } from "react-native";
import { BigAmount } from "~/components/BigAmount";
import { DetailRow } from "~/components/DetailRow";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { WalletInfo } from "~/store/wallet/state";
import { InputReferralCode } from "./InputReferralCode";

/**
 * The two flags are independent, so four combinations can occur and the header has to make sense
 * in each.
 */
type ReferralHeaderProps = {
  wallet: WalletInfo;
  /** The wallet has applied a friend's code. */
  nodeCreated: boolean;
  /** In BUSD; rounded, as is the volume. */
  displayClaimableReward: string;
  /** In USD. */
  displaySwapVolume: string;
  /** The wallet has invited a friend. */
  haveReferee: boolean;
  /** The friend who has invited the wallet, or "". */
  referrerAddress: string;
  /**
   * Left out while the figures are not known, in which case the card shows 0.
   */
  invitedCount?: number;
  completedCount?: number;
  /** A friend's code that the user has not confirmed yet. */
  offeredCode?: string;
};

/** What friends have brought so far, or the way to get there. */
export function ReferralHeader(props: ReferralHeaderProps) {
  // With both flags false, the picture has a large title and the code field follows. With
  // nodeCreated alone, the figures come first and the title shrinks to size 16. With haveReferee
  // alone, the hint and the field stand without a picture. With both true, the figures are left.
  const { wallet, nodeCreated, haveReferee, referrerAddress, offeredCode } = props;
  const { t } = useTranslation();
  return (
    <View style={styles.block}>
      {nodeCreated && <Figures {...props} />}
      {!haveReferee && (
        <View style={styles.picture}>
          <Image source={AppImages.reward_box} style={styles.box} />
          <TextVYN {...(nodeCreated ? { fontSize: 16 } : { typo: "title", large: true })} textAlign="center">
            {t("referralScreen.inviteAFriend")}
          </TextVYN>
        </View>
      )}
      {!nodeCreated && (
        <>
          <TextVYN sub textAlign="center">
            {t("referralScreen.toAccessThisFeature")}
          </TextVYN>
          <InputReferralCode wallet={wallet} referrerAddress={referrerAddress} offered={offeredCode} />
        </>
      )}
    </View>
  );
}

/**
 * Takes the whole set of props from the header but reads just the two texts and the two counts.
 * The units BUSD and USD are added here, so the texts must come without them.
 */
function Figures(props: ReferralHeaderProps) {
  const { displayClaimableReward, displaySwapVolume, invitedCount, completedCount } = props;
  const { t } = useTranslation();
  const colors = useColors();
  return (
    <>
      <BigAmount label={t("referralScreen.totalRewardTokens")} amount={`${displayClaimableReward} BUSD`} />
      <DetailRow label={`${t("referralScreen.totalSwapVolume")}:`}>{`${displaySwapVolume} USD`}</DetailRow>
      <Touchable
        onPress={() => NavigationService.navigate(Screen_Name.ReferralLevel)}
        style={[styles.card, { backgroundColor: colors.setting_item_color }]}
      >
        <Count label={t("referralScreen.invited")}>{invitedCount}</Count>
        <View style={[styles.line, { backgroundColor: colors.separator2 }]} />
        <Count label={t("referralScreen.completed")}>{completedCount}</Count>
        <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />
      </Touchable>
    </>
  );
}

/**
 * The default steps in for undefined, so an unknown count and a count of zero look the same.
 */
const Count = ({ label, children = 0 }: { label: string; children?: number }) => (
  <View style={styles.count}>
    <TextVYN heading="h6">{String(children)}</TextVYN>
    <TextVYN sub>{label}</TextVYN>
  </View>
);

const styles = createStyles({
  block: { gap: 16, paddingHorizontal: MARGIN, paddingVertical: 16 },
  picture: { alignItems: "center", gap: 12 },
  box: { width: 120, height: 120 },
  card: { flexDirection: "row", alignItems: "center", borderRadius: 16, paddingVertical: 16, paddingRight: 8 },
  line: { width: 1, alignSelf: "stretch" },
  count: { flex: 1, alignItems: "center" },
});
