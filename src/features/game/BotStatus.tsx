import { memo } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import mining from "~/assets/animations/mining.json";
import { Animation } from "~/components/Animation";
import { Button } from "~/components/Button";
import { raisedColors } from "~/components/colors";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { LightLook } from "~/components/LightLook";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { OS } from "~/platform/device/os";
import {
  botPlayingSelector,
  errorAutoBetSelector,
  rewardSelector,
  settingAutoSelector,
  statusBettingSelector,
  typeBotSelector,
} from "~/store/autobet/selectors";
import type { BotStop } from "~/store/autobet/state";
import { useIsGamePage } from "./PivoraContainer";

/** Floats over the game's page while the bot is on: what it does, how the last round has ended, and the way to stop it. */
export const DAppAutoView = memo(function DAppAutoView({ onStop }: { onStop: () => void }) {
  const { status } = useSelector(settingAutoSelector);
  return useIsGamePage() && status ? <Strip onStop={onStop} /> : null;
});

/** Why the bot has stopped by itself. Any other fault is an empty purse. */
const stops: readonly BotStop[] = ["ticketCostsMore", "gasCostsMore"];

function Strip({ onStop }: { onStop: () => void }) {
  const { t } = useTranslation();
  const colors = raisedColors(useColors());
  const setting = useSelector(settingAutoSelector);
  const symbol = useSelector(typeBotSelector) === "Pivora" ? "BNB" : "VUZ";
  const { currentRound, bettingStatus, claimStatus } = useSelector(statusBettingSelector);
  const { error, errorMessage } = useSelector(errorAutoBetSelector);
  const mined = useSelector(rewardSelector)?.numberTokenMinted ?? 0;
  const isRunning = useSelector(botPlayingSelector) && !error;
  const text = (key: TextIn<"autobet">) => t(`autobet.${key}`);

  return (
    <View style={[styles.strip, { backgroundColor: colors.mainBackground, borderColor: colors.seperator }]}>
      <RowContainer justifyContent="space-between" gap={8} minHeight={28}>
        <RowContainer gap={4} flexShrink={1}>
          <TextVYN semiBold>{`#${currentRound.epoch} - ${symbol}`}</TextVYN>
          {!currentRound.inTimeBet && <AppIcon name="lock-round" size={16} color={colors.textSub} />}
        </RowContainer>
        {bettingStatus.roundId > 0 && (
          <RowContainer gap={6}>
            {bettingStatus.statusBettingLong === "success" && (
              <Badge
                isLong
              >{`${bettingStatus.longTickets ?? setting.numberBullTicket} ${text("placeHolderLongTicket")}`}</Badge>
            )}
            {bettingStatus.statusBettingShort === "success" && (
              <Badge>{`${bettingStatus.shortTickets ?? setting.numberBearTicket} ${text("placeHolderShortTicket")}`}</Badge>
            )}
          </RowContainer>
        )}
      </RowContainer>
      <RowContainer gap={12}>
        <View style={styles.words} role="status">
          <TextVYN typo="title" medium>
            {text(isRunning ? "titleRunning" : "titleStop")}
          </TextVYN>
          <TextVYN typo="caption" sub>
            {text("intro")}
          </TextVYN>
          {error && (
            <TextVYN typo="caption" medium danger>
              {text(stops.find((known) => known === errorMessage) ?? "titleError")}
            </TextVYN>
          )}
        </View>
        <Animation source={mining} loop={isRunning} style={styles.picture} />
      </RowContainer>
      {setting.autoClaim && claimStatus.roundId > 0 && (
        <TextVYN semiBold success={claimStatus.claimable} danger={!claimStatus.claimable}>
          {`#${claimStatus.roundId} - ${text(claimStatus.claimable ? "claimed" : claimStatus.status === "error" ? "claimFailed" : "notClaimed")}`}
        </TextVYN>
      )}
      <RowContainer justifyContent="space-between" gap={12}>
        <TextVYN sub flexShrink={1}>
          {`${text("labelMined")}:  `}
          <TextVYN bold>{mined.toFixed(3)}</TextVYN>
        </TextVYN>
        <Button small primary onClick={onStop}>
          {text("titleButtonStop")}
        </Button>
      </RowContainer>
    </View>
  );
}

/** Its ground is light in every theme, and so its ink is dark. */
function Badge({ isLong = false, children }: { isLong?: boolean; children: string }) {
  const { long_ticket_background, shor_ticket_background } = useColors();
  return (
    <LightLook>
      <View style={[styles.badge, { backgroundColor: isLong ? long_ticket_background : shor_ticket_background }]}>
        <TextVYN typo="caption" bold success={isLong} danger={!isLong}>
          {children}
        </TextVYN>
      </View>
    </LightLook>
  );
}

const styles = createStyles({
  strip: {
    position: "absolute",
    left: 8,
    right: 8,
    bottom: OS.HAS_NOTCH ? 24 : 16,
    gap: 8,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    boxShadow: "0 4px 16px #00000040",
  },
  words: { flex: 1, gap: 2 },
  picture: { width: 64, height: 64 },
  badge: { borderRadius: 12, paddingHorizontal: 10, paddingVertical: 3 },
});
