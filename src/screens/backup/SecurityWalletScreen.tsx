/*
 * Stands before the recovery phrase: the button that leads to it stays disabled until all the
 * statements are ticked. The other button opens a sheet that asks for a confirmation of its own
 * and then calls skip, which leaves this screen. The ticks are kept in this component alone, so
 * they are gone once it unmounts. The wallet from the route is only passed on.
 */
import { useRef, useState } from "react";
import { Image } from "react-native";
import { Button } from "~/components/Button";
import { AppImages } from "~/components/images/appImages";
import { Option } from "~/components/Option";
import { Page } from "~/components/Page";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useRouteData } from "~/components/useRouteData";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { WalletInfo } from "~/store/wallet/state";
import { SkipWalletModalRef } from "./SkipBackup";

/**
 * Each name is a tick, a React key and the stem of two translation keys at once: "term1" reads
 * term1_first and term1_last, with one shared text between them. The length of the list is also
 * the number of ticks required.
 */
const statements = ["term1", "term2", "term3"] as const;

/** Has the user confirm three statements about the recovery phrase before it is shown. */
export default function SecurityWalletScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  const { walletSelected } = useRouteData<{ walletSelected?: WalletInfo }>();
  // Holds a name at most once, which toggle sees to. The button compares lengths only and relies
  // on that.
  const [ticked, setTicked] = useState<string[]>([]);
  const skipSheet = useRef<SheetHandle>(null);

  // Works on the state given to the updater and not on that of the last render, so two quick taps
  // both count. Ticking "term2" after "term1" gives both names; tapping "term1" again leaves
  // "term2".
  const toggle = (name: string) =>
    setTicked((now) => (now.includes(name) ? now.filter((known) => known !== name) : [...now, name]));

  // Only opens the question and skips nothing yet. It has an event of its own, so opening the
  // sheet and confirming it are tracked apart.
  const later = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.BackupSeedPhraseBackupClicked);
    skipSheet.current?.showModal();
  };
  // Runs after the user has confirmed in the sheet. The sheet does not close itself on a skip, so
  // it is closed here before the screen that holds it is left.
  const skip = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.BackupSeedPhraseDoLaterClicked);
    skipSheet.current?.closeModal();
    NavigationService.goBack();
  };

  return (
    <Page
      title={t("securityWalletScreen.title")}
      footer={
        <>
          <Button
            primary
            block
            disabled={ticked.length < statements.length}
            onClick={() => NavigationService.navigate(Screen_Name.BackupWallet, { data: { walletSelected } })}
          >
            {t("securityWalletScreen.backupButton")}
          </Button>
          <Button transparent block onClick={later}>
            {t("securityWalletScreen.labelLater")}
          </Button>
        </>
      }
    >
      <TextVYN textAlign="center" sub paddingHorizontal={24}>
        {t("securityWalletScreen.body")}
      </TextVYN>
      <Image source={AppImages.hand} style={styles.picture} />
      {statements.map((name) => {
        // An unticked statement has a transparent border and not a missing one, so ticking it
        // changes the colour without shifting the text by the width of the border.
        const selected = ticked.includes(name);
        return (
          <Touchable
            key={name}
            role="checkbox"
            aria-checked={selected}
            onPress={() => toggle(name)}
            style={[
              styles.statement,
              { backgroundColor: colors.setting_item_color, borderColor: selected ? colors.primary : "transparent" },
            ]}
          >
            <TextVYN semiBold flex={1}>
              {t(`securityWalletScreen.${name}_first`)}
              <TextVYN bold accented underline>
                {t("securityWalletScreen.key")}
              </TextVYN>
              {t(`securityWalletScreen.${name}_last`)}
            </TextVYN>
            <Option selected={selected} colorOption={selected ? colors.primary : undefined} />
          </Touchable>
        );
      })}
      <SkipWalletModalRef ref={skipSheet} onSkip={skip} />
    </Page>
  );
}

const styles = createStyles({
  picture: { width: 96, height: 96, borderRadius: 48, alignSelf: "center", marginVertical: 24 },
  statement: {
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    padding: 16,
    marginBottom: 12,
    borderRadius: 16,
    borderWidth: 1,
  },
});
