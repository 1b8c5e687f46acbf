/*
 * Shows the recovery phrase of one wallet in two columns, with a cover on top until its button is
 * pressed. The words come from usePhrase, and until they arrive neither the box nor the footer
 * button is drawn. Uncovering changes only what is drawn, while copying takes the words themselves
 * in either state. The footer button leads on to the check of the phrase for the same wallet.
 */
import { useEffect, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { WalletInfo } from "~/store/wallet/state";
import { PhraseCover } from "./PhraseCover";
import { WordPharse } from "./PhraseWord";
import { ScreenCaptureSecure, useWarningWordPharse } from "./screenCaptureSecure";
import { usePhrase } from "./usePhrase";

/**
 * Number of words in the left column; all that follow go to the right one. Each cell takes its
 * index before the split, so with 12 words the right column starts at index 6, which is drawn as
 * "07.".
 */
const LEFT = 6;

/** The recovery phrase, covered until the user uncovers it. With the mode "SHOW" no further step follows. */
function BackupScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const { walletSelected, mode } = useRouteData<{ walletSelected?: WalletInfo; mode?: "SHOW" }>();
  // A route without a wallet gives no address. Nothing is read then, and the screen stays at its
  // introductory text.
  const words = usePhrase(walletSelected?.address);
  const [isRevealed, setIsRevealed] = useState(false);
  useWarningWordPharse();
  // The function is returned as the cleanup, not called, so protection ends when this screen
  // unmounts and not when it merely loses focus to the check, which shows the words too. It can be
  // handed over bare because it does not use "this".
  useEffect(() => ScreenCaptureSecure.disableSecure, []);

  const copy = async () => {
    // Joined with the same single blank at which usePhrase splits, so the copy equals the stored
    // phrase. The toast waits for write to report success.
    if (await clipboard.write(words.join(" "))) {
      showToast({ type: "success", text2: t("backupScreen.copied"), position: "bottom", bottomOffset: 96 });
    }
  };
  // The event tracked here marks the step on to the check, not a press on the copy button.
  const check = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.BackupSeedPhraseBackupCopied);
    // The words are not put into the route data. The next screen reads them again by the wallet's
    // address.
    NavigationService.navigate(Screen_Name.CheckWordPharse, { data: { walletSelected } });
  };

  const hasWords = words.length > 0;
  // The covered words are not drawn at all, so that neither a screen reader nor a screenshot gets them.
  const cells = words.map((word, index) => ({ index, word: isRevealed ? word : "••••••" }));

  // Every covered cell holds the same six dots, so not even the length of a word shows. The cover
  // comes after the columns inside the box, which is what puts it on top of them.
  return (
    <Page
      title={t("backupScreen.title")}
      footer={
        hasWords &&
        mode !== "SHOW" && (
          <Button primary block onClick={check}>
            {t("backupScreen.button")}
          </Button>
        )
      }
    >
      <TextVYN sub>{t("backupScreen.body")}</TextVYN>
      {hasWords && (
        <>
          <View style={[styles.box, { borderColor: colors.blackGray, backgroundColor: colors.setting_item_color }]}>
            {[cells.slice(0, LEFT), cells.slice(LEFT)].map((column) => (
              <View key={column[0]?.index} style={styles.column}>
                {column.map(({ index, word }) => (
                  <WordPharse key={index} index={index} word={word} />
                ))}
              </View>
            ))}
            {!isRevealed && <PhraseCover onReveal={() => setIsRevealed(true)} />}
          </View>
          <Touchable onPress={copy} style={styles.copy}>
            <AppIcon name="content_copy-round" size={20} color={colors.primary} />
            <TextVYN semiBold accented>
              {t("backupScreen.copyLabel")}
            </TextVYN>
          </Touchable>
          <TextVYN danger textAlign="center" marginTop={8}>
            {t("backupScreen.warningTitle")}
          </TextVYN>
        </>
      )}
    </Page>
  );
}

export default emptyBehindLock(BackupScreen);

const styles = createStyles({
  box: { flexDirection: "row", gap: 12, marginTop: 24, padding: 16, borderRadius: 16, borderWidth: 1 },
  column: { flex: 1, gap: 12 },
  copy: {
    flexDirection: "row",
    alignSelf: "center",
    alignItems: "center",
    gap: 8,
    minHeight: 44,
    marginTop: 8,
    paddingHorizontal: 16,
  },
});
