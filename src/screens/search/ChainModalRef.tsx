import { type Ref, useMemo, useState } from "react";
import { Pressable, View } from "react-native";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { ModalHeader } from "~/components/ModalHeader";
import { SearchInputProps } from "~/components/SearchInput";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { filterChains } from "~/core/lists";
import { ChainBadge } from "~/features/tokens/ChainBadge";
import { useTranslation } from "~/i18n";
import { chainsEvmSelector } from "~/store/dashboard/selectors";
import { ChainLogo } from "./ChainLogo";

type ChainModalRefProps = {
  ref?: Ref<SheetHandle>;
  chainSelected?: ChainRecord;
  onChooseChain: (chain: ChainRecord) => void;
};

/** The chains on which somebody can bring a token. */
export function ChainModalRef({ ref, chainSelected, onChooseChain }: ChainModalRefProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  return (
    <Sheet ref={sheet} placement="full" closesWithApp label={t("addTokenScreen.chains")}>
      <ModalHeader textLeft={t("addTokenScreen.chains")} onLeftAction={close} />
      <Chains
        chosen={chainSelected}
        onChoose={(chain) => {
          onChooseChain(chain);
          close();
        }}
      />
    </Sheet>
  );
}

/** Made anew at each opening, so that it begins with all of them. */
function Chains({ chosen, onChoose }: { chosen?: ChainRecord; onChoose: (chain: ChainRecord) => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [text, setText] = useState("");
  const all = useSelector(chainsEvmSelector);
  const chains = useMemo(
    () => filterChains(all, text).filter(({ type }) => type !== "cardano" && type !== "polkadot"),
    [all, text],
  );
  return (
    <View style={styles.body}>
      <View style={styles.search}>
        <SearchInputProps placeholder={t("addTokenScreen.chainSearch")} onChangeText={setText} />
      </View>
      <List
        data={chains}
        keyExtractor={({ rpcUrl }) => rpcUrl}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item }) => (
          <Pressable
            accessibilityRole="button"
            onPress={() => onChoose(item)}
            style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.setting_item_color }]}
          >
            <ChainLogo chain={item} />
            <TextVYN semiBold flexShrink={1} numberOfLines={1}>
              {item.name}
            </TextVYN>
            <ChainBadge chain={item} />
            <View style={styles.space} />
            {item.chainId === chosen?.chainId && <AppIcon name="check_circle-round" size={24} color={colors.primary} />}
          </Pressable>
        )}
      />
    </View>
  );
}

const styles = createStyles({
  body: { flex: 1 },
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, minHeight: 60, paddingHorizontal: 16 },
  space: { flex: 1 },
});
