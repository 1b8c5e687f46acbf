import { View } from "react-native";
import { fitting } from "./fitting";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";

type BigAmountProps = {
  /** The label of the figure. */
  label?: string;
  /** With its symbol. */
  amount: string;
  /** What it is worth, or all of its digits. */
  note?: string;
  color?: string;
};

/** The figure that a screen is about: nothing beside it is as large. */
export const BigAmount = ({ label, amount, note, color }: BigAmountProps) => (
  <View style={styles.block}>
    {label && (
      <TextVYN sub={!color} color={color} textAlign="center">
        {label}
      </TextVYN>
    )}
    <TextVYN bold fontSize={fitting(32, 540, amount)} lineHeight={44} color={color} textAlign="center">
      {amount}
    </TextVYN>
    {note && (
      <TextVYN fontSize={fitting(14, 560, note)} lineHeight={22} sub={!color} color={color} textAlign="center">
        {note}
      </TextVYN>
    )}
  </View>
);

const styles = createStyles({ block: { alignItems: "center" } });
