import { View } from "react-native";
import { AppIcon } from "~/components/icons/AppIcon";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { cutOf } from "~/core/nameRules";
import { WalletAvatar } from "../avatars/WalletAvatar";

type AccountRowProps = {
  name: string;
  address: string;
  /** The EVM address of the wallet whose avatar is shown, when `address` is on another chain. */
  wallet?: string;
  /** Something is still to be chosen here. */
  isWrong?: boolean;
  onPress?: () => void;
};

/** The account that something is asked of, or paid from. */
export function AccountRow({ name, address, wallet = address, isWrong, onPress }: AccountRowProps) {
  const colors = useColors();
  return (
    <Touchable
      role={onPress && "button"}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.row, { borderColor: isWrong ? colors.sematicRed : colors.border_color_default }]}
    >
      <WalletAvatar address={wallet} size={36} />
      <View style={styles.words}>
        <TextVYN semiBold numberOfLines={1} ellipsizeMode={cutOf(name)}>
          {name}
        </TextVYN>
        <TextVYN typo="caption" sub numberOfLines={1}>
          {formatDisplayAddress(address, 8)}
        </TextVYN>
      </View>
      {onPress && <AppIcon name="chevron_right-round" size={24} color={colors.gray4} />}
    </Touchable>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", gap: 12, borderWidth: 1, borderRadius: 16, padding: 12 },
  words: { flex: 1 },
});
