/*
 * Puts connected sites and token approvals under two tabs. The list of the active tab is the one
 * that is mounted, so the search for approvals starts when its tab is opened, and again on each
 * return to it.
 */
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { Tabs } from "~/components/Tabs";
import { useColors } from "~/components/useColors";
import { useScreenTabs } from "~/components/useScreenTabs";
import { useTranslation } from "~/i18n";
import { connectedAppsSelector } from "~/store/revoke/selectors";
import { RevokeApplicationScreen } from "./Applications";
import { RevokeSmartContractScreen } from "./SmartContracts";

/**
 * The keys also choose the labels: "revoke" is shown as revokeScreen.revoke.
 */
const tabs = ["applications", "revoke"] as const;

/** Who may talk to the main wallet, and who may draw its tokens. */
export default function RevokeScreen() {
  const { t } = useTranslation();
  const { orange } = useColors();
  const [tab, setTab] = useScreenTabs("RevokeScreen", tabs);
  const hasApps = useSelector(connectedAppsSelector).length > 0;
  // One connected site is enough for the mark, and the other tab does not get it.
  const mark = hasApps && <AppIcon name="error-round" size={18} color={orange} />;
  return (
    <Page fills title={t("revokeScreen.title")}>
      <Tabs
        tabs={tabs.map((key) => ({ key, label: t(`revokeScreen.${key}`), mark: key === "applications" && mark }))}
        active={tab}
        onChange={setTab}
      />
      {tab === "applications" ? <RevokeApplicationScreen /> : <RevokeSmartContractScreen />}
    </Page>
  );
}
