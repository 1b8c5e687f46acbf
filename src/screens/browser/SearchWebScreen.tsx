/*
 * Takes what is typed and uses it twice at once: to narrow the catalogue below, and to suggest
 * pages visited before along with the one address the text stands for. The text lives in the
 * screen and is handed down. The keyboard's go key and the first suggestion share one submit, and
 * the other suggestions and the tiles open their own page.
 */
import { useState } from "react";
import { ScrollView, View } from "react-native";
import { useSelector } from "react-redux";
import { ClearButton } from "~/components/ClearButton";
import { FlexContainer, SScrollView } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { SafeArea } from "~/components/SafeArea";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { pressOnce } from "~/components/sheets/swallowTaps";
import { COLUMN, createStyles, MARGIN } from "~/components/styles";
import { TextInputVYN } from "~/components/TextInputVYN";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { addressFor, openPage } from "~/features/browser/openPage";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { findVisited, historySelector } from "~/store/browser/historyByDay";
import { type DappSection, filterDapps, sectionDappsSelector } from "~/store/browser/selectors";
import { DappTile } from "./DappTile";
import { PageRow } from "./PageRow";

/**
 * Keys are in small letters, because the title is lowered before it is looked up. A section that
 * is not named here gets the games glyph.
 */
const glyphs: Record<string, string> = {
  "our choices": "recommend-round",
  exchanges: "monetization_on-round",
  marketplace: "store-round",
};

/** Where addresses and searches are typed, over the catalogue. */
export default function SearchWebScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const [text, setText] = useState("");
  // Filtered anew on each keystroke. The selector gives the whole catalogue, since the text is not
  // in the store.
  const sections = filterDapps(useSelector(sectionDappsSelector), text);
  const hint = t("SearchWebScreen.placeHolderSearch");

  const submit = () => {
    // Suggestions puts the same text through addressFor, so what opens is the address or the
    // search that its first row shows.
    openPage({ url: addressFor(text) });
    // Whoever comes back to this screen finds an empty field and the whole catalogue again.
    setText("");
  };

  // With taps set to "handled", a press on a suggestion or tile counts at once while the keyboard
  // is open; otherwise the first one would merely close it. Text of nothing but spaces shows the
  // clear button but no suggestions. The place of a section is part of its key, so two sections
  // may have the same title.
  return (
    <FlexContainer>
      <StatusBarVYN />
      <SafeArea edges={["top"]}>
        <View style={styles.top}>
          <View style={[styles.field, { backgroundColor: colors.secondBackground }]}>
            <TextInputVYN
              normal
              autoFocus
              value={text}
              onChangeText={setText}
              onSubmitEditing={submit}
              aria-label={hint}
              placeholder={hint}
              keyboardType={OS.IS_Android ? "default" : "web-search"}
              returnKeyType="go"
              autoCapitalize="none"
              autoCorrect={false}
              style={styles.input}
            />
            {text ? <ClearButton onPress={() => setText("")} /> : undefined}
          </View>
          <Touchable small onPress={pressOnce(NavigationService.goBack)}>
            <TextVYN semiBold danger>
              {t("SearchWebScreen.cancelLabel")}
            </TextVYN>
          </Touchable>
        </View>
      </SafeArea>
      <SScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        {text.trim() ? <Suggestions typed={text} onGo={submit} /> : undefined}
        {sections.map((section, at) => (
          <Category key={`${section.title} ${at}`} section={section} />
        ))}
      </SScrollView>
    </FlexContainer>
  );
}

/** What the typed text may mean: pages visited before, and a search for it or the address that it is. */
function Suggestions({ typed, onGo }: { typed: string; onGo: () => void }) {
  const { t } = useTranslation();
  // Rows are keyed by address alone below, so this has to give each address once.
  const visited = findVisited(useSelector(historySelector), typed);
  const address = addressFor(typed);
  // addressFor answers with a full address either way, and its beginning tells which: one under
  // OS.DefaultURL is shown as a search for the trimmed words with a magnifier, any other as the
  // address itself.
  const isSearch = address.startsWith(OS.DefaultURL);
  return (
    <View style={styles.suggestions}>
      <Touchable onPress={onGo} style={styles.go}>
        <AppIcon name={isSearch ? "search-round" : "language-outlined"} size={20} color={useColors().primary} />
        <TextVYN semiBold numberOfLines={1} flexShrink={1}>
          {isSearch ? t("SearchWebScreen.searchFor", { text: typed.trim() }) : address}
        </TextVYN>
      </Touchable>
      {visited.map((page) => (
        <PageRow key={page.url} page={page} onPress={() => openPage(page)} />
      ))}
    </View>
  );
}

/** Two dapps above each other, and the rest to the side. */
function Category({ section: { title, data } }: { section: DappSection }) {
  const { primary } = useColors();
  // The first entry of data holds the columns, and each column is a list of dapps drawn from top
  // to bottom. A column has no id, so its joined addresses serve as the key. WIDTH is declared
  // further down, which works because it is read when this is drawn, after the whole module has
  // run. With OS.Width at 394, and a column allowed to be that wide, a tile is (394 - 72) / 1.4 =
  // 230 wide.
  return (
    <View>
      <View style={styles.title}>
        <AppIcon name={glyphs[title?.toLowerCase()] ?? "games-round"} size={20} color={primary} />
        <TextVYN semiBold accented textTransform="uppercase" role="heading">
          {title}
        </TextVYN>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} keyboardShouldPersistTaps="handled">
        <View style={styles.strip}>
          {data[0].map((column) => (
            <View key={column.map(({ url }) => url).join()} style={styles.column}>
              {column.map((dapp) => (
                <DappTile key={dapp.name + dapp.url} dapp={dapp} width={WIDTH} />
              ))}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

// So wide that the next column looks in from the side.
const WIDTH = (Math.min(OS.Width, COLUMN.maxWidth) - 72) / 1.4;

/**
 * COLUMN is spread first, so that the keys after it win. The minWidth of 0 lets the input shrink
 * on a narrow screen, where its natural width would push the clear button out of the field.
 */
const styles = createStyles({
  top: {
    ...COLUMN,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: MARGIN,
    paddingVertical: 12,
  },
  field: { flex: 1, flexDirection: "row", alignItems: "center", height: 44, borderRadius: 22, paddingLeft: 18 },
  input: { flex: 1, minWidth: 0 },
  body: { gap: 16, paddingVertical: 16 },
  suggestions: { paddingHorizontal: MARGIN },
  go: { flexDirection: "row", alignItems: "center", gap: 12, minHeight: 48 },
  title: { flexDirection: "row", alignItems: "center", gap: 8, paddingHorizontal: MARGIN, paddingBottom: 8 },
  strip: { flexDirection: "row", gap: 24, paddingHorizontal: MARGIN },
  column: { gap: 8 },
});
