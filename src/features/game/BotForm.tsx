import { useEffect } from "react";
import { ScrollView, View } from "react-native";
import { useSelector } from "react-redux";
import { costOfTickets } from "~/chains/evm/game/api";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { SettingRow } from "~/components/SettingRow";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatBigNumber } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { staticDispatch } from "~/store/access";
import { chooseTypeBotRunning } from "~/store/autobet/actions";
import { settingGameSelector, typeBotSelector } from "~/store/autobet/selectors";
import { BotStartCountdown } from "./BotStartCountdown";
import { TicketField } from "./TicketField";
import { useAffordableTickets } from "./useAffordableTickets";

/** The tickets of each side, as they were typed. */
export interface BotWishes {
  long: string;
  short: string;
  autoClaim: boolean;
}

const coins = {
  Pivora: { symbol: "BNB", logo: AppImages.crypto.bnb },
  "Pivora-VUZ": { symbol: "VUZ", logo: AppImages.crypto.vuz },
};

type BotFormProps = {
  wishes: BotWishes;
  onChange: (changed: Partial<BotWishes>) => void;
  isCounting: boolean;
  onCount: (isCounting: boolean) => void;
  onStart: () => void;
};

export function BotForm({ wishes: { long, short, autoClaim }, onChange, isCounting, onCount, onStart }: BotFormProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const kind = useSelector(typeBotSelector);
  const { minTicketMiner, minTicketTrader } = useSelector(settingGameSelector);
  const [bulls, bears] = [Number(long), Number(short)];
  const tickets = bulls + bears;
  const { maxTickets, isReading, isPoor, ticketPrice } = useAffordableTickets(bulls, bears);
  const { symbol, logo } = coins[kind];
  const text = (key: TextIn<"autobet">) => t(`autobet.${key}`);

  // The balance may have fallen meanwhile.
  useEffect(() => {
    if (isPoor) onCount(false);
  }, [isPoor, onCount]);
  // The bot starts with the price that was read, or not at all.
  useEffect(() => onCount(false), [ticketPrice, onCount]);

  if (isCounting) return <BotStartCountdown onEnd={onStart} onCancel={() => onCount(false)} />;
  return (
    <View style={styles.body}>
      <TextVYN heading="h6" textAlign="center">
        {text("settingTitle")}
      </TextVYN>
      <ScrollView
        style={styles.settings}
        contentContainerStyle={styles.list}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <TextVYN sub textAlign="center">
          {t("autobet.maxTicketTitle", { numberTicket: maxTickets })}
        </TextVYN>
        <RowContainer gap={12}>
          <TicketField
            isLong
            title={text("placeHolderLongTicket")}
            value={long}
            onChange={(typed) => onChange({ long: typed })}
          />
          <TicketField
            title={text("placeHolderShortTicket")}
            value={short}
            onChange={(typed) => onChange({ short: typed })}
          />
        </RowContainer>
        <View>
          <TextVYN typo="title" large textAlign="center">
            {t("autobet.perRound", { amount: formatBigNumber(costOfTickets(ticketPrice, tickets)), symbol })}
          </TextVYN>
          <TextVYN typo="caption" sub textAlign="center">
            {t("autobet.ticketPriceTitle", { ticketPrice, symbol })}
          </TextVYN>
          {isPoor && (
            <TextVYN danger textAlign="center" role="alert">
              {text("insufficient")}
            </TextVYN>
          )}
        </View>
        <SettingRow
          label={text("type")}
          right={
            <RowContainer gap={8}>
              <VYNImage source={logo} style={styles.logo} />
              <TextVYN semiBold>{symbol}</TextVYN>
              <AppIcon name="swap_vert-round" size={24} color={colors.text} />
            </RowContainer>
          }
          onPress={() => staticDispatch(chooseTypeBotRunning(kind === "Pivora" ? "Pivora-VUZ" : "Pivora"))}
        />
        <SettingRow label={text("autoClaim")} isOn={autoClaim} onPress={() => onChange({ autoClaim: !autoClaim })} />
        <TextVYN typo="caption" sub>
          {`${t("autobet.titleMiner", { numberTicket: minTicketMiner })} ${t("autobet.titleTrader", { numberTicket: minTicketTrader })}`}
        </TextVYN>
        <TextVYN typo="caption" sub>
          {text("intro2")}
        </TextVYN>
      </ScrollView>
      <Button
        primary
        block
        disabled={!tickets || tickets > maxTickets}
        loading={isReading}
        onClick={() => !isPoor && onCount(true)}
      >
        {text("confirm")}
      </Button>
    </View>
  );
}

const styles = createStyles({
  body: { flexShrink: 1, gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
  settings: { flexGrow: 0, flexShrink: 1 },
  list: { gap: 12 },
  logo: { width: 24, height: 24, borderRadius: 12 },
});
