import { View } from "react-native";
import { RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { createStyles, scaled } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

type AmountFieldProps = {
  symbol: string;
  value: string;
  onChange: (typed: string) => void;
  /** What is wrong with the amount. */
  error?: string;
  /** Fills in the most that can be sent; not there while that is not known. */
  onMax?: () => void;
};

/** How much is sent, on any chain: the largest text of its screen. */
export function AmountField({ symbol, value, onChange, error, onMax }: AmountFieldProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const max = t("sendTokenScreen.max").toUpperCase();
  // What stands beside the figures takes from their room.
  const room = 400 - 15 * (max.length + symbol.length);
  return (
    <TextField
      noFlex
      title={t("sendTokenScreen.amount")}
      placeholder="0"
      keyboardType="decimal-pad"
      bold
      style={scaled({ height: 40, fontSize: Math.max(14, fitting(28, room, value)) })}
      value={value}
      onChangeText={onChange}
      error={Boolean(error)}
      errorMessage={error}
      rightComponent={
        <RowContainer gap={12} marginLeft={8}>
          <Touchable disabled={!onMax} small onPress={onMax} style={!onMax && styles.faint}>
            <TextVYN bold accented>
              {max}
            </TextVYN>
          </Touchable>
          <View style={[styles.symbol, { backgroundColor: colors.setting_item_color }]}>
            <TextVYN bold numberOfLines={1}>
              {symbol}
            </TextVYN>
          </View>
        </RowContainer>
      }
    />
  );
}

const styles = createStyles({
  faint: { opacity: 0.3 },
  symbol: { borderRadius: 80, paddingHorizontal: 12, paddingVertical: 8, maxWidth: 120 },
});
