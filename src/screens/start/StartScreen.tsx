/*
 * Offers two ways to a wallet: making one runs useCreateWallet, while importing navigates to the
 * choice of a method. The first creation goes through the terms sheet, whose acceptance calls the
 * same create that the button calls directly once the list holds a wallet. The hook's flags then
 * decide which overlay lies over the page, and the retry on the failure overlay starts create
 * again.
 */
import { useRef } from "react";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { CommonHeader } from "~/components/CommonHeader";
import { AppImages } from "~/components/images/appImages";
import { PicturePage } from "~/components/PicturePage";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { staticDispatch } from "~/store/access";
import { clearTmpWallet } from "~/store/wallet/actions";
import { listWalletSelector, mainWalletSelector } from "~/store/wallet/selectors";
import { TermsWalletModalRef } from "./AcceptTerms";
import { CreationFailed, CreationRuns } from "./CreationOverlays";
import { useCreateWallet } from "./useCreateWallet";

/** Where every wallet begins: a new one, or one that the user has already. */
export default function StartScreen() {
  const { t } = useTranslation();
  // Without a main wallet the page gets no header. With one, the header's left action clears the
  // temporary wallet in the store.
  const hasWallet = Boolean(useSelector(mainWalletSelector));
  const isFirst = !useSelector(listWalletSelector).length;
  const terms = useRef<SheetHandle>(null);
  // Failure is shown only while nothing is being created, so a retry swaps that overlay for the
  // running one.
  const { create, isCreating, hasFailed } = useCreateWallet();

  return (
    <>
      <PicturePage
        header={hasWallet ? <CommonHeader onLeftAction={() => staticDispatch(clearTmpWallet())} /> : undefined}
        picture={AppImages.start}
        title={t("startScreen.title")}
        text={t("startScreen.body")}
      >
        <Button primary block onClick={isFirst ? () => terms.current?.showModal() : create}>
          {t("startScreen.createWallet")}
        </Button>
        <Button transparent block onClick={() => NavigationService.navigate(Screen_Name.SelectMethodImport)}>
          {t("startScreen.importWallet")}
        </Button>
      </PicturePage>
      {isCreating && <CreationRuns />}
      {hasFailed && !isCreating && <CreationFailed onRetry={create} />}
      <TermsWalletModalRef ref={terms} onAccept={create} />
    </>
  );
}
