/*
 * Has the user tap the shuffled words of the phrase back into order and then marks the wallet as
 * backed up. Each tapped card is appended to the chosen list and compared with the word at that
 * position of the phrase. A wrong card locks the grid until it is tapped away, so everything
 * before the last entry is right. Once all are placed, finish ends the capture protection and goes
 * on to the dashboard or to the PIN setup.
 */
import { useMemo, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { randomIndex } from "~/core/texts";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { changeWallet } from "~/features/wallets/changeWallet";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { isSetupPincodeSelector } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { ScreenCaptureSecure, useWarningWordPharse } from "./screenCaptureSecure";
import { usePhrase } from "./usePhrase";

/** A phrase may contain a word twice, so the index identifies it. */
interface Card {
  word: string;
  /**
   * Position in the phrase, counted from 0. It serves as the React key and not as the test of an
   * answer: of two equal words, either card is accepted in either position.
   */
  place: number;
}

/**
 * Moves cards one at a time from a copy of the phrase into a new list, each picked at random from
 * those still left. The words passed in are not changed, which matters because the answers are
 * checked against them. An empty phrase gives an empty list.
 */
function shuffled(words: string[]): Card[] {
  const cards = words.map((word, place) => ({ word, place }));
  const order: Card[] = [];
  // splice takes the drawn card out, so none comes twice and the loop ends; this needs an index
  // from 0 to length - 1. With three cards, the draws 2, 0, 0 give the third, the first and the
  // second.
  while (cards.length) order.push(...cards.splice(randomIndex(cards.length), 1));
  return order;
}

/** The owner proves that the phrase is written down, by tapping its words in their order. */
function CheckWordPhaseScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const hasPin = useSelector(isSetupPincodeSelector);
  const { walletSelected } = useRouteData<{ walletSelected?: WalletInfo }>();
  const words = usePhrase(walletSelected?.address);
  // The memo keeps one order for as long as words is the same array. Without it every tap would
  // shuffle the grid anew, and chosen.includes, which compares by identity, would no longer find
  // the cards.
  const cards = useMemo(() => shuffled(words), [words]);
  const [chosen, setChosen] = useState<Card[]>([]);
  useWarningWordPharse();

  // After a wrong word nothing goes on, so only the last one can be wrong.
  const last = chosen.length - 1;
  // Before the first tap last is -1 and both sides are undefined, so the empty start is not wrong.
  // After two taps last is 1, and the second card is compared with the second word.
  const isWrong = chosen[last]?.word !== words[last];

  const finish = () => {
    // The button goes by the number of chosen cards alone, so a wrong last word can get this far
    // and has to be stopped here.
    if (isWrong || !walletSelected) return;
    mixpanelTrackEvent(MIXPANEL_EVENTS.BackupSeedPhraseBackupSuccess);
    // Ended explicitly, because useWarningWordPharse leaves the protection on when a screen loses
    // focus.
    ScreenCaptureSecure.disableSecure();
    changeWallet(walletSelected.address, { doneSafeWordPharse: true });
    if (hasPin) NavigationService.reset(Screen_Name.DashBoard);
    else NavigationService.navigate(Screen_Name.SetupPinCode);
  };

  // While the words are still being read, both lists have length 0 and would count as complete.
  // The test of words.length keeps the button disabled until then.
  return (
    <Page
      footer={
        <Button primary block disabled={!words.length || chosen.length < words.length} onClick={finish}>
          {t("checkWordPharseScreen.button")}
        </Button>
      }
    >
      <TextVYN heading="h3" bold>
        {t("checkWordPharseScreen.title")}
      </TextVYN>
      <TextVYN sub marginTop={8}>
        {t("checkWordPharseScreen.body")}
      </TextVYN>

      <View style={[styles.answer, { backgroundColor: colors.colors_choosed_container }]}>
        {chosen.map((card, at) => {
          // Only the mistaken card can be tapped, and it is the last one, so dropping the final
          // entry removes exactly that card and unlocks the grid.
          const isMistake = isWrong && at === last;
          return (
            <Touchable
              key={card.place}
              disabled={!isMistake}
              onPress={() => setChosen(chosen.slice(0, -1))}
              style={[
                styles.chosen,
                {
                  backgroundColor: colors.word_choosed,
                  borderColor: isMistake ? colors.sematicRed : colors.blackGray,
                },
              ]}
            >
              <TextVYN semiBold>{`${at + 1}. ${card.word}`}</TextVYN>
            </Touchable>
          );
        })}
      </View>

      <View style={styles.notice}>
        {isWrong && (
          <TextVYN bold danger textAlign="center" role="alert">
            {t("checkWordPharseScreen.errorMessage")}
          </TextVYN>
        )}
      </View>

      <View style={styles.grid}>
        {cards.map((card) => {
          // Compares the card object and not its text, so a word that occurs twice is spent one
          // card at a time.
          const isChosen = chosen.includes(card);
          return (
            <Touchable
              key={card.place}
              disabled={isChosen || isWrong}
              onPress={() => setChosen([...chosen, card])}
              style={[
                styles.card,
                { backgroundColor: colors.word_shuffle, borderColor: colors.blackGray },
                isChosen && styles.spent,
              ]}
            >
              <TextVYN semiBold sub={isChosen} numberOfLines={1}>
                {card.word}
              </TextVYN>
            </Touchable>
          );
        })}
      </View>
    </Page>
  );
}

export default emptyBehindLock(CheckWordPhaseScreen);

/**
 * The notice keeps its height whether or not it holds the message, so the grid does not move under
 * the user's finger when a mistake appears. The minimum height of the answer likewise keeps the
 * grid still while the first rows fill.
 */
const styles = createStyles({
  answer: {
    flexDirection: "row",
    flexWrap: "wrap",
    alignContent: "flex-start",
    justifyContent: "center",
    columnGap: 8,
    rowGap: 4,
    minHeight: 214,
    marginTop: 24,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: "#A6A6A6",
  },
  chosen: {
    justifyContent: "center",
    paddingHorizontal: 12,
    borderRadius: 22,
    borderWidth: 1,
  },
  notice: { height: 48, justifyContent: "center" },
  grid: { flexDirection: "row", flexWrap: "wrap", columnGap: 6, rowGap: 16 },
  // Four to a row, each wide enough for the longest words of the list.
  card: {
    flexGrow: 1,
    flexBasis: "23%",
    alignItems: "center",
    justifyContent: "center",
    minHeight: 44,
    paddingHorizontal: 2,
    borderRadius: 12,
    borderWidth: 1,
  },
  spent: { opacity: 0.5 },
});
