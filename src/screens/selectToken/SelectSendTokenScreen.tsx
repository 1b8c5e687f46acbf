import { useCallback, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppImages } from "~/components/images/appImages";
import { SkeletonRows } from "~/components/SkeletonRows";
import { assetEvent } from "~/features/tokens/assetEvent";
import { assetRoutes } from "~/features/tokens/assetRoutes";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { staticDispatch } from "~/store/access";
import { getBalanceOnAllChain } from "~/store/chain/actions";
import type { EnabledAssetRow } from "~/store/dashboard/enabledAssets";
import {
  allContractsEnableSelector,
  lacksBalancesSelector,
  unreachableChainsSelector,
} from "~/store/dashboard/selectors";
import { HeldAssets, isHeld } from "./HeldAssets";
import { PickerPage } from "./PickerPage";

/** What of one's own to send. */
export default function SelectSendTokenScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const assets = useSelector(allContractsEnableSelector);
  const [text, setText] = useState("");

  const held = useMemo(() => assets.filter(isHeld), [assets]);
  const shown = useMemo(() => {
    const wanted = text.toLowerCase();
    return held.filter(({ name = "", symbol }) => [name, symbol].some((word) => word.toLowerCase().includes(wanted)));
  }, [held, text]);

  const choose = useCallback(
    (data: EnabledAssetRow) => {
      mixpanelTrackEvent(MIXPANEL_EVENTS.SendTokenAssetClicked, assetEvent(data));
      NavigationService.navigate(assetRoutes(data.chain).send, { data });
    },
    [mixpanelTrackEvent],
  );

  return (
    <PickerPage
      title={t("selectedSendToken.labelHeader")}
      label={t("selectedSendToken.labelSelectedToken")}
      onSearch={setText}
    >
      <HeldAssets
        assets={shown}
        empty={held.length ? <EmptyState>{t("searchTokenScreen.notFound")}</EmptyState> : <NothingHeld />}
        onChoose={choose}
      />
    </PickerPage>
  );
}

/** While a chain's balance has not been read, there may be something on it. */
function NothingHeld() {
  const { t } = useTranslation();
  const isOpen = useSelector(lacksBalancesSelector);
  const isSilent = useSelector(unreachableChainsSelector).length > 0;
  if (!isOpen) return <EmptyState picture={AppImages.start}>{t("selectedSendToken.empty")}</EmptyState>;
  if (!isSilent) return <SkeletonRows />;
  return (
    <ErrorState onRetry={() => staticDispatch(getBalanceOnAllChain())}>
      {t("dashboardScreen.chainNeverAnswered")}
    </ErrorState>
  );
}
