/*
 * Draws the rows of the two referral histories, rewards and claims. RewardRow and ClaimRow turn an
 * entry into an icon, a colour, a title and something for the right-hand side, and both hand these
 * to Row, which owns the layout and writes the time. Nothing is fetched or kept here; a press on a
 * claim's button goes out through onClaim.
 */
import dayjs from "dayjs";
import type { ReactNode } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { successInk, warningInk } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles, MARGIN } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import type { ClaimHistoryEntry, RewardHistoryEntry } from "~/services/referralApi";

/**
 * Partial on purpose: a type that is not listed gets the title friendSwapReward in RewardRow, so a
 * new kind of reward still has a text.
 */
const titles: Partial<Record<string, TextIn<"referralScreen">>> = {
  INITIAL_REWARD: "inviteFriendReward",
  CLAIM: "claimedReward",
};

/** What has come in by a friend, or gone out by a claim. */
export function RewardRow({ entry: { type, reward, created_at } }: { entry: RewardHistoryEntry }) {
  const { t } = useTranslation();
  const colors = useColors();
  // Decides sign, arrow and colour together: a claim leaves with a minus, every other type counts
  // as income with a plus.
  const isClaim = type === "CLAIM";
  return (
    <Row
      time={created_at}
      icon={isClaim ? "north_east-round" : "south_west-round"}
      color={isClaim ? colors.primary : successInk(colors)}
      title={t(`referralScreen.${titles[type] ?? "friendSwapReward"}`)}
    >
      <TextVYN semiBold>{`${isClaim ? "-" : "+"}${formatNumbericWithDecimals(reward, 6)} BUSD`}</TextVYN>
      <TextVYN typo="body" small success>
        {t("referralScreen.success")}
      </TextVYN>
    </Row>
  );
}

type ClaimRowProps = {
  entry: ClaimHistoryEntry;
  /** Some claim is under way; this one is, too. */
  isBusy: boolean;
  /**
   * Belongs to this row alone and puts the spinner on its button, whereas isBusy disables the
   * buttons of the other pending rows too.
   */
  isRunning: boolean;
  onClaim: () => void;
};

/** A claim, and the way to go on with one that has not been paid. */
export function ClaimRow({ entry: { amount, status, created_at }, isBusy, isRunning, onClaim }: ClaimRowProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // Any status but "pending" is drawn as finished: success colour, and a button that reads
  // completed and cannot be pressed. A pending one can be claimed unless isBusy is set.
  const isPending = status === "pending";
  return (
    <Row
      time={created_at}
      icon={isPending ? "access_time" : "done_all-outlined"}
      color={isPending ? warningInk(colors) : successInk(colors)}
      title={`${formatNumbericWithDecimals(amount, 6)} BUSD`}
      state={t(`referralScreen.${isPending ? "pending" : "success"}`)}
    >
      <Button small primary={isPending} disabled={!isPending || isBusy} loading={isRunning} onClick={onClaim}>
        {t(`referralScreen.${isPending ? "claim" : "completed"}`)}
      </Button>
    </Row>
  );
}

/**
 * The time is in Unix seconds, written as a string. The state is optional: ClaimRow puts it under
 * the title, RewardRow leaves it out and shows its own below the amount.
 */
type RowProps = { time: string; icon: string; color: string; title: string; state?: string; children: ReactNode };

/**
 * Day.js expects milliseconds, hence the factor of 1000: "1700000000" becomes 22:13, 11-14-2023 in
 * UTC. The format uses the device's time zone, so the hour and even the day can differ between
 * users.
 */
function Row({ time, icon, color, title, state, children }: RowProps) {
  const { seperator, setting_item_color } = useColors();
  return (
    <View style={[styles.row, { borderColor: seperator }]}>
      <View style={[styles.disc, { backgroundColor: setting_item_color }]}>
        <AppIcon name={icon} size={20} color={color} />
      </View>
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={2}>
          {title}
        </TextVYN>
        {state && (
          <TextVYN typo="body" small color={color}>
            {state}
          </TextVYN>
        )}
        <TextVYN typo="body" small sub>
          {dayjs(Number(time) * 1000).format("HH:mm, MM-DD-YYYY")}
        </TextVYN>
      </View>
      <View style={styles.end}>{children}</View>
    </View>
  );
}

/**
 * The words take all the width that the disc and the right-hand side leave, so a long title wraps
 * within its two lines instead of pushing the amount or button out.
 */
const styles = createStyles({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 68,
    marginHorizontal: MARGIN,
    paddingVertical: 10,
    borderBottomWidth: 1,
  },
  disc: { width: 36, height: 36, borderRadius: 18, alignItems: "center", justifyContent: "center" },
  words: { flex: 1 },
  end: { alignItems: "flex-end" },
});
