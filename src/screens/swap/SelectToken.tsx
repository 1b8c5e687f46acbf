import { type Ref, useEffect, useMemo, useState } from "react";
import { View } from "react-native";
import { EmptyState } from "~/components/EmptyState";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { ModalHeader } from "~/components/ModalHeader";
import { SearchInputProps } from "~/components/SearchInput";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles, MARGIN } from "~/components/styles";
import { useColors } from "~/components/useColors";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { PickerRow } from "~/features/tokens/PickerRow";
import { filterTokens } from "~/features/tokens/searchTokens";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { useTokenList } from "~/features/tokens/tokensOfChain";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";

type Choice = {
  chainId: number;
  /** The address of the chosen one. */
  selectedToken?: string;
  onSelect: (token: TokenListToken) => void;
};

/** The coin and the tokens of a chain. */
export function SelectTokenModal({
  ref,
  title,
  onSelect,
  ...choice
}: Choice & { ref?: Ref<SheetHandle>; title: string }) {
  const { sheet, close } = useSheet(ref);
  return (
    <Sheet ref={sheet} placement="full" label={title}>
      <ModalHeader textLeft={title} onLeftAction={close} />
      <Tokens
        {...choice}
        onSelect={(token) => {
          onSelect(token);
          close();
        }}
      />
    </Sheet>
  );
}

const QUIET = 200;
const PAGE = 12;

/** Made anew at each opening, so that it begins with all of them. */
function Tokens({ chainId, selectedToken, onSelect }: Choice) {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const { tokenList } = useTokenList(chainId);
  const [typed, setTyped] = useState("");
  const [query, setQuery] = useState("");
  const [pages, setPages] = useState(1);

  useEffect(() => {
    const timer = setTimeout(() => {
      setQuery(typed);
      if (typed) mixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetSearch, { chainId, query: typed });
    }, QUIET);
    return () => clearTimeout(timer);
  }, [typed, chainId, mixpanelTrackEvent]);

  const found = useMemo(() => filterTokens(tokenList, query), [tokenList, query]);
  const shown = useMemo(() => found.slice(0, pages * PAGE), [found, pages]);
  return (
    <View style={styles.body}>
      <View style={styles.search}>
        <SearchInputProps
          placeholder={t("evmSwapScreen.tokenSearch")}
          onChangeText={(text) => {
            setTyped(text);
            setPages(1);
          }}
        />
      </View>
      <List
        data={shown}
        keyExtractor={({ address }) => address}
        keyboardShouldPersistTaps="handled"
        onEndReachedThreshold={0.1}
        onLoadMore={shown.length < found.length ? () => setPages((now) => now + 1) : undefined}
        ListEmptyComponent={<EmptyState>{t("searchTokenScreen.notFound")}</EmptyState>}
        renderItem={({ item }) => (
          <PickerRow
            logo={<TokenPicture token={item} size={36} />}
            symbol={item.symbol}
            name={item.name}
            onPress={() => onSelect(item)}
          >
            {item.address.toLowerCase() === selectedToken?.toLowerCase() && (
              <AppIcon name="check_circle-round" size={24} color={colors.primary} />
            )}
          </PickerRow>
        )}
      />
    </View>
  );
}

const styles = createStyles({
  body: { flex: 1 },
  search: { paddingHorizontal: MARGIN, paddingBottom: 8 },
});
