import { useRoute } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { Tabs } from "~/components/Tabs";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { Screen_Name } from "~/services/screenNames";
import { AggreagtorSwapScreen } from "./SwapForm";

const tabs = ["swap", "crosschain"] as const;

/** The ways to change one coin for another: on its chain, and some day across chains. */
export default function EvmSwapAndCrosschainScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { tabIndex = 0 } = (useRoute().params ?? {}) as { tabIndex?: number };
  const [tab, setTab] = useState<(typeof tabs)[number]>(tabs[tabIndex] ?? "swap");

  useEffect(() => {
    const screen = Screen_Name.EvmSwapAndCrosschain;
    mixpanelTrackEvent(MIXPANEL_EVENTS.RouteScreenWithTabs, { screen, tabIndex: tabs.indexOf(tab), tab });
  }, [tab, mixpanelTrackEvent]);

  return (
    <Page fills title={t("evmSwapScreen.title")}>
      <Tabs
        tabs={tabs.map((key) => ({ key, label: t(`evmSwapAndCrosschainScreen.${key}`) }))}
        active={tab}
        onChange={setTab}
      />
      {tab === "swap" ? (
        <AggreagtorSwapScreen />
      ) : (
        <EmptyState picture={AppImages.error_page}>{t("evmSwapAndCrosschainScreen.maintineTitle")}</EmptyState>
      )}
    </Page>
  );
}
