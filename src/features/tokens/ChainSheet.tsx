/*
 * Lets the user search a list of chains in a full-height sheet and choose one. The outer component
 * owns the sheet and its closing, while the inner one owns the search text and the rows. A press
 * on a row passes that row's chain up through the outer component, which tells the caller and then
 * closes the sheet. The caller opens the sheet through the ref.
 */
import { type Ref, useMemo, useState } from "react";
import { View } from "react-native";
import { EmptyState } from "~/components/EmptyState";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { ModalHeader } from "~/components/ModalHeader";
import { SearchInputProps } from "~/components/SearchInput";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { ChainBadge } from "./ChainBadge";
import { ChainLogo } from "./ChainLogo";
import { filterChains } from "./searchTokens";

export interface ListedChain {
  /**
   * Also the key of the row, so it has to be unique within one list.
   */
  chainId: number;
  name: string;
  /**
   * Without it the row's badge has a colour but no text.
   */
  protocol?: string;
  /**
   * Used for the logo when the app has no picture under the chain's id.
   */
  symbol?: string;
}

type ChainListProps<Chain> = {
  chains: Chain[];
  /** What the empty search field says. */
  search: string;
  /**
   * Just the id is compared, so the chosen chain may be a different object from the one in
   * `chains` and still get its check mark.
   */
  chainSelected?: Pick<ListedChain, "chainId">;
  onChooseChain: (chain: Chain) => void;
};

type ChainModalRefProps<Chain> = ChainListProps<Chain> & { ref?: Ref<SheetHandle>; title: string };

/** Chains to choose one of. */
export function ChainModalRef<Chain extends ListedChain>({
  ref,
  title,
  onChooseChain,
  ...list
}: ChainModalRefProps<Chain>) {
  // The caller's ref goes through the hook, so the caller can open the same sheet that `close`
  // shuts from the header or after a choice.
  const { sheet, close } = useSheet(ref);
  return (
    <Sheet ref={sheet} placement="full" closesWithApp label={title}>
      <ModalHeader textLeft={title} onLeftAction={close} />
      <ChainList
        {...list}
        onChooseChain={(chain) => {
          // The caller hears of the choice before the sheet closes, and need not close it itself.
          onChooseChain(chain);
          close();
        }}
      />
    </Sheet>
  );
}

/** Made anew at each opening, so that it begins with all of them. */
function ChainList<Chain extends ListedChain>({ chains, search, chainSelected, onChooseChain }: ChainListProps<Chain>) {
  const { t } = useTranslation();
  const colors = useColors();
  const [text, setText] = useState("");
  // Filtered again when the text or the array itself changes. A caller that builds a new array at
  // each render has the filter run each time.
  const found = useMemo(() => filterChains(chains, text), [chains, text]);
  return (
    <View style={styles.body}>
      <View style={styles.search}>
        <SearchInputProps placeholder={search} onChangeText={setText} />
      </View>
      <List
        data={found}
        keyExtractor={({ chainId }) => String(chainId)}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={<EmptyState>{t("addTokenScreen.chainNotFound")}</EmptyState>}
        renderItem={({ item }) => (
          <Touchable onPress={() => onChooseChain(item)} style={styles.row}>
            <ChainLogo chain={item} />
            <TextVYN semiBold flexShrink={1} numberOfLines={1}>
              {item.name}
            </TextVYN>
            <ChainBadge chain={item} />
            <View style={styles.space} />
            {item.chainId === chainSelected?.chainId && (
              <AppIcon name="check_circle-round" size={24} color={colors.primary} />
            )}
          </Touchable>
        )}
      />
    </View>
  );
}

/**
 * `space` takes the width that is left in a row, which pushes the check mark to the far edge
 * however short the name is.
 */
const styles = createStyles({
  body: { flex: 1 },
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, minHeight: 60, paddingHorizontal: 16 },
  space: { flex: 1 },
});
