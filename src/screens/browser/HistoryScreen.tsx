/*
 * Wraps the full history in a page with a button to clear it, and shows a picture with a few words
 * when there is none. Clearing goes through the store, and the selector read here then turns the
 * screen to its empty form without any further step.
 */
import { useSelector } from "react-redux";
import { showVYNAlert } from "~/components/alert";
import { EmptyState } from "~/components/EmptyState";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { useTranslation } from "~/i18n";
import { staticDispatch } from "~/store/access";
import { clearHistoryBrowserAction } from "~/store/browser/actions";
import { historySelector } from "~/store/browser/historyByDay";
import { History } from "./History";

/** Every page visited, until it is cleared. */
export default function HistoryScreen() {
  const { t } = useTranslation();
  const { textSub } = useColors();
  // Reads the same sections that the list draws, so the two agree on when there is nothing to
  // show.
  const isEmpty = useSelector(historySelector).length === 0;
  useHideModal();

  // The press itself removes nothing. The history is cleared in the callback handed over with the
  // label of the confirming button.
  const askToClear = () =>
    showVYNAlert(
      "warning",
      t("HistoryScreen.titleAlert"),
      t("HistoryScreen.descriptionAlert"),
      t("HistoryScreen.okLabel"),
      () => staticDispatch(clearHistoryBrowserAction()),
      t("HistoryScreen.cancelLabel"),
    );

  return (
    <Page
      fills
      title={t("HistoryScreen.labelHistory")}
      right={
        <Touchable small onPress={askToClear}>
          <TextVYN semiBold accented marginRight={4}>
            {t("HistoryScreen.clearAllLabel")}
          </TextVYN>
        </Touchable>
      }
    >
      {isEmpty ? (
        <EmptyState picture={<AppIcon name="history-outlined" size={48} color={textSub} />}>
          {t("DappBrowserSCreen.emptyHistoryLabel")}
        </EmptyState>
      ) : (
        <History seeAll />
      )}
    </Page>
  );
}
