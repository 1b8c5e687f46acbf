import { showVYNAlert } from "~/components/alert";
import { translate } from "~/i18n";
import { readState } from "~/store/access";

/** Whether the wallet is on this device already, which is then said. */
export function warnOfDuplicate(address: string): boolean {
  const isKnown = readState().wallet.listWallet.some((known) => known.address === address);
  if (isKnown)
    showVYNAlert(
      "warning",
      translate("importScreen.errorTitleDuplicateWallet"),
      translate("importScreen.errorDescriptionDuplicateWallet"),
      translate("importScreen.errorDuplicateButton"),
    );
  return isKnown;
}
