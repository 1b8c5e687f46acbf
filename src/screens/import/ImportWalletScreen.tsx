/*
 * Turns a typed phrase and an optional name into a wallet. A press tidies the phrase, passes it to
 * importWallet, derives the addresses for the current network, checks for a duplicate and lets
 * useTakeIn add the wallet and move on. Each stage runs only if the one before it succeeded.
 * Without addresses the user gets either a storage warning or an import error and stays here with
 * the text still in the fields.
 */
import { useEffect, useState } from "react";
import { View } from "react-native";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useOnePress } from "~/components/useOnePress";
import { sleeper } from "~/core/async";
import { LONGEST_NAME } from "~/core/nameRules";
import { emptyBehindLock } from "~/features/pin/emptyBehindLock";
import { warnUnsaved } from "~/features/wallets/storageWarnings";
import { useTranslation } from "~/i18n";
import { importWallet } from "~/keys/createWallet";
import { deriveAddresses } from "~/keys/deriveAddresses";
import { canNote } from "~/keys/keyJournal";
import { tidyPhrase } from "~/keys/phrase";
import { screenCapture } from "~/platform/screenCapture";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { useTakeIn } from "./useTakeIn";
import { warnOfDuplicate } from "./warnOfDuplicate";

// No suggestions and no spelling check: the keyboard must not learn the phrase.
const unlearned = {
  autoCapitalize: "none",
  autoComplete: "off",
  autoCorrect: false,
  importantForAutofill: "no",
  spellCheck: false,
} as const;

function ImportWalletScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const takeIn = useTakeIn();
  const [phrase, setPhrase] = useState("");
  const [name, setName] = useState("");
  // What protect returns becomes the cleanup of the effect, which is why the arrow has no braces.
  // The empty list makes it run once per mount.
  useEffect(() => screenCapture.protect(), []);

  const { press, isBusy } = useOnePress(async () => {
    await sleeper(100);
    // Tidied once and used for both calls below, so the addresses belong to the very phrase that
    // was imported.
    const words = tidyPhrase(phrase);
    const imported = await importWallet("pharse", words);
    // A falsy status skips the derivation, and a derivation without a result is falsy as well, so
    // both end in the error part below.
    const addresses = imported.status && (await deriveAddresses(words, readState().config.network));
    // For a duplicate the warning is already on show, so this gives false without calling takeIn
    // or reaching the general error. The name goes on as typed and may be empty.
    if (addresses)
      return !warnOfDuplicate(addresses.address) && takeIn({ ...addresses, name, doneSafeWordPharse: true });

    // Separates a device that cannot store keys from a phrase that did not work, so that the user
    // is not sent looking for a typing error that is not there.
    if (!(await canNote())) warnUnsaved();
    else
      showVYNAlert(
        "error",
        t("importScreen.errorAlertTitle"),
        t("importScreen.errorAlertMessage"),
        t("importScreen.errorAlertButton"),
      );
    // False tells useOnePress's caller side the same as a duplicate does: no wallet was taken in.
    return false;
  });

  // A phrase of nothing but spaces keeps the button disabled. The field's title is empty until
  // something is typed, because the placeholder shows the same words until then; once typing hides
  // the placeholder, the title takes over.
  return (
    <Page
      waiting={isBusy}
      footer={
        <Button primary block disabled={!phrase.trim()} onClick={press}>
          {t("importScreen.import")}
        </Button>
      }
    >
      <TextVYN heading="h3" bold>
        {t("importScreen.title")}
      </TextVYN>
      <View style={[styles.modes, { backgroundColor: colors.setting_item_color }]}>
        <View style={[styles.mode, { backgroundColor: colors.primary }]}>
          <TextVYN semiBold color={colors.textInBlock}>
            {t("importScreen.pharse")}
          </TextVYN>
        </View>
      </View>
      <TextVYN sub marginBottom={12}>
        {t("importScreen.guide")}
      </TextVYN>
      <TextField
        {...unlearned}
        noFlex
        multiline
        value={phrase}
        onChangeText={setPhrase}
        title={phrase && t("importScreen.placeHolderPharse")}
        placeholder={t("importScreen.placeHolderPharse")}
        style={styles.phrase}
      />
      <TextVYN typo="caption" sub marginTop={4}>
        {t("importScreen.guidePharse")}
      </TextVYN>
      <TextVYN typo="caption" sub marginBottom={20}>
        {t("importScreen.otherWalletNote")}
      </TextVYN>
      <TextField
        noFlex
        value={name}
        onChangeText={setName}
        maxLength={LONGEST_NAME}
        placeholder={t("importScreen.placeHolderWalletName")}
      />
      <Touchable role="link" onPress={() => NavigationService.navigate(Screen_Name.Privacy)} style={styles.terms}>
        <TextVYN typo="body" small>
          {t("importScreen.term1")}
          <TextVYN typo="body" small semiBold accented>
            {t("importScreen.term2")}
          </TextVYN>
        </TextVYN>
      </Touchable>
    </Page>
  );
}

export default emptyBehindLock(ImportWalletScreen);

/**
 * A multiline field on Android centres its text vertically by default, so the phrase is set to the
 * top to start on the first line.
 */
const styles = createStyles({
  modes: { alignSelf: "flex-start", flexDirection: "row", borderRadius: 20, marginTop: 16, marginBottom: 16 },
  mode: { minHeight: 40, justifyContent: "center", borderRadius: 20, paddingHorizontal: 24 },
  phrase: { minHeight: 96, textAlignVertical: "top" },
  terms: { minHeight: 44, justifyContent: "center", marginTop: 8 },
});
