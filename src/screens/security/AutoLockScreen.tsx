import { useSelector } from "react-redux";
import { ChoicePage } from "~/components/ChoicePage";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { setTimeLock } from "~/store/security/actions";
import { securitySelector } from "~/store/security/selectors";
import { delays } from "~/store/security/timelock";

export default function AutoLockScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const { autoLock } = useSelector(securitySelector);

  const choose = (value: number) => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.SecurityAutolockChanged, { value });
    staticDispatch(setTimeLock(value));
  };

  return (
    <ChoicePage
      title={t("securityScreen.autoLockLabel")}
      choices={delays.map(({ delay, label }) => ({ value: delay, label: t(label) }))}
      chosen={autoLock}
      onChoose={choose}
    />
  );
}
