/*
 * Lets the user rename one wallet and reach the actions for its recovery phrase. The typed name is
 * local state, and only save writes it, through changeWallet, under the wallet's address. The
 * phrase actions sit in PhraseSafety, which gets proof.prove from here to run them behind a proof
 * of ownership. The sheet belonging to that proof is drawn by this screen.
 */
import { useState } from "react";
import { showVYNAlert } from "~/components/alert";
import { ClearButton } from "~/components/ClearButton";
import { SeparatorVertical } from "~/components/containers";
import { Page } from "~/components/Page";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { useRouteData } from "~/components/useRouteData";
import { LONGEST_NAME } from "~/core/nameRules";
import { useProof } from "~/features/pin/useProof";
import { changeWallet, useLiveWallet } from "~/features/wallets/changeWallet";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import type { WalletInfo } from "~/store/wallet/state";
import { PhraseSafety } from "./PhraseSafety";

/** One wallet: its name, and how safe its recovery phrase is. */
export default function EditAndSecureWalletScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const { mixpanelTrackEvent } = useMixpanel();
  // The route supplies a wallet record, but everything below works with what useLiveWallet returns
  // for it, including the name comparison and PhraseSafety.
  const wallet = useLiveWallet(useRouteData<WalletInfo>());
  // Read on the first render only, so a later change of the wallet does not overwrite what is
  // being typed.
  const [name, setName] = useState(wallet.name ?? "");
  // Its two parts belong together: prove is handed to PhraseSafety, and sheet has to be rendered
  // at the end of this page.
  const proof = useProof();
  useHideModal();

  const save = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingSaved);
    // The address tells which wallet to change, and only the name is passed. PhraseSafety uses the
    // same function for the lock fields.
    changeWallet(wallet.address, { name });
    showVYNAlert(
      "success",
      t("editAndSecureWalletScreen.alertSuccessTitle"),
      t("editAndSecureWalletScreen.alertMessageSuccess"),
      t("editAndSecureWalletScreen.alertOKLabel"),
    );
  };

  // The save link shows only while the text differs from the stored name. A missing name counts as
  // an empty string, the same default as in the state above, so an unnamed wallet does not offer
  // saving before anything is typed.
  return (
    <Page
      title={t("editAndSecureWalletScreen.headerTitle")}
      right={
        name !== (wallet.name ?? "") && (
          <Touchable small onPress={save}>
            <TextVYN semiBold underline accented marginRight={4}>
              {t("editAndSecureWalletScreen.doneLabel")}
            </TextVYN>
          </Touchable>
        )
      }
    >
      <TextField
        noFlex
        value={name}
        onChangeText={setName}
        maxLength={LONGEST_NAME}
        title={t("editAndSecureWalletScreen.placeHolderNameWallet")}
        placeholder={t("editAndSecureWalletScreen.placeHolderNameWallet")}
        onValidate={() => name !== ""}
        errorMessage={t("editAndSecureWalletScreen.errorMessageValidateNameWallet")}
        rightComponent={name !== "" && <ClearButton onPress={() => setName("")} />}
      />
      <SeparatorVertical backgroundColor={colors.seperator} marginVertical={16} />
      <PhraseSafety wallet={wallet} onProtected={proof.prove} />
      {proof.sheet}
    </Page>
  );
}
