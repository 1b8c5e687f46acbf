import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { Page } from "~/components/Page";
import { Tabs } from "~/components/Tabs";
import { useScreenTabs } from "~/components/useScreenTabs";
import { useTranslation } from "~/i18n";
import { Screen_Name } from "~/services/screenNames";
import { AggreagtorSwapScreen } from "./SwapForm";

const tabs = ["swap", "crosschain"] as const;

/** The ways to change one coin for another: on its chain, and some day across chains. */
export default function EvmSwapAndCrosschainScreen() {
  const { t } = useTranslation();
  const [tab, setTab] = useScreenTabs(Screen_Name.EvmSwapAndCrosschain, tabs);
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
