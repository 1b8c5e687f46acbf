import dayjs from "dayjs";
import { memo } from "react";
import { View } from "react-native";
import { fitting } from "~/components/fitting";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { isNonEVMChainId } from "~/core/chainIds";
import { truncateString } from "~/core/texts";
import { useTranslation } from "~/i18n";
import { StatusText } from "./StatusText";
import { amountOf, isSentBy, kindOf, type Transfer, timeOf, titleOf } from "./transferTexts";

type HistoryRowProps = {
  transfer: Transfer;
  /** The wallet's own address on the chain. */
  own: string;
  /** Of the coin or token whose history this is. */
  symbol: string;
  onPress: (transfer: Transfer) => void;
};

/** A line of an asset's history. It is the same for all chains. */
export const HistoryRow = memo(function HistoryRow({ transfer, own, symbol, onPress }: HistoryRowProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // Strangers call contracts for this wallet, too: the title says what it was, the arrow who began it.
  const isSent = isSentBy(own, transfer);
  const [glyph, tile] =
    transfer.status === "pending"
      ? ["access_time", colors.semanticYellow]
      : isSent
        ? ["north_east-round", colors.primary]
        : ["south_west-round", colors.success];
  const amount = `${amountOf(isSent, transfer)} ${truncateString(symbol.toUpperCase(), 10)}`;

  return (
    <Touchable onPress={() => onPress(transfer)} style={styles.row}>
      <TextVYN typo="caption" sub numberOfLines={1}>
        {dayjs(timeOf(transfer)).format(isNonEVMChainId(transfer.chainId) ? "HH:mm DD-MM-YYYY" : "HH:mm, MM-DD-YYYY")}
      </TextVYN>
      <View style={styles.line}>
        <View style={[styles.tile, { backgroundColor: tile }]}>
          <AppIcon name={glyph} size={24} color="#FFFFFF" />
        </View>
        <View style={styles.words}>
          <TextVYN semiBold numberOfLines={1}>
            {titleOf(kindOf(transfer, own), transfer.contractInfo?.symbol || symbol, t)}
          </TextVYN>
          <StatusText typo="caption" numberOfLines={1} status={transfer.status} />
        </View>
        <TextVYN
          semiBold
          fontSize={fitting(14, 315, amount)}
          lineHeight={22}
          numberOfLines={1}
          textAlign="right"
          maxWidth="60%"
        >
          {amount}
        </TextVYN>
      </View>
    </Touchable>
  );
});

const styles = createStyles({
  row: { paddingHorizontal: 16, paddingVertical: 10, gap: 6 },
  line: { flexDirection: "row", alignItems: "center", gap: 12 },
  tile: { width: 32, height: 32, borderRadius: 8, alignItems: "center", justifyContent: "center" },
  words: { flex: 1 },
});
