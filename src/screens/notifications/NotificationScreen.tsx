import { useSelector } from "react-redux";
import { Page } from "~/components/Page";
import { Tabs } from "~/components/Tabs";
import { useScreenTabs } from "~/components/useScreenTabs";
import { useTranslation } from "~/i18n";
import { Screen_Name } from "~/services/screenNames";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { NotificationActionScreen } from "./NotificationList";

const tabs = ["action", "crosschain"] as const;

/** What the maker has to tell. */
export default function NotificationScreen() {
  const { t } = useTranslation();
  const [tab, setTab] = useScreenTabs(Screen_Name.Notification, tabs);
  const wallet = useSelector(mainWalletSelector)?.addressVYN;
  return (
    <Page fills title={t("notificationScreen.title")}>
      <Tabs tabs={tabs.map((key) => ({ key, label: t(`notificationScreen.${key}`) }))} active={tab} onChange={setTab} />
      {tab === "action" && <NotificationActionScreen key={wallet} />}
    </Page>
  );
}
