/*
 * Shows the wallet list, leads to the start screen for adding a wallet, and asks before deleting
 * one. A delete request from the list passes through ask, which remembers the wallet and opens the
 * warning sheet. Only the sheet's confirmation calls remove from useDeleteWallet, which does the
 * deleting and any navigation that follows.
 */
import { useRef, useState } from "react";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { WalletManagentment } from "~/features/wallets/WalletList";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import type { WalletInfo } from "~/store/wallet/state";
import { WarningPopupRef } from "./DeletionWarning";
import { useDeleteWallet } from "./useDeleteWallet";

/** All wallets of this device, to add one and to take one away. */
export default function ChooseWalletScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  // True once a wallet is deleted and the next one is being connected; the page receives it as its
  // waiting state.
  const { remove, waiting } = useDeleteWallet();
  // Stays set after the sheet is closed or cancelled, until another wallet is asked about.
  // Undefined means that none has been yet, which is why onDone checks it.
  const [doomed, setDoomed] = useState<WalletInfo>();
  const warning = useRef<SheetHandle>(null);

  const add = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingAddNewClicked);
    NavigationService.navigate(Screen_Name.Start);
  };
  // The wallet is stored before the sheet opens, since both the sheet's text and its confirmation
  // read it from state.
  const ask = (wallet: WalletInfo) => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingDeleteClicked);
    setDoomed(wallet);
    warning.current?.showModal();
  };

  // Falsy entries are filtered out and the rest are joined by a blank line. A wallet with
  // doneSafeWordPharse set gives two paragraphs: name with address, then the description. One
  // without it gets the third as well.
  const lines = [
    // Two wallets may have been given the same name.
    doomed && `${doomed.name}\n${formatDisplayAddress(doomed.address, 8)}`,
    t("editAndSecureWalletScreen.deleteWalletDescription"),
    !doomed?.doneSafeWordPharse && t("editAndSecureWalletScreen.memoHideMessage"),
  ];
  return (
    <Page
      fills
      waiting={waiting}
      title={t("chooseWalletScreen.headerTitle")}
      right={
        <Touchable aria-label={t("chooseWalletScreen.add")} small onPress={add}>
          <AppIcon name="add-outlined" size={28} color={colors.text} />
        </Touchable>
      }
    >
      <WalletManagentment swipable onDeleteWallet={ask} />
      <WarningPopupRef
        ref={warning}
        title={t("editAndSecureWalletScreen.alertQuestionTitle")}
        description={lines.filter(Boolean).join("\n\n")}
        onDone={() => doomed && remove(doomed)}
      />
    </Page>
  );
}
