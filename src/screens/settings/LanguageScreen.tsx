import { useSelector } from "react-redux";
import { ChoicePage } from "~/components/ChoicePage";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { setLanguageAction } from "~/store/config/actions";
import { languageSelector } from "~/store/config/selectors";
import type { Language } from "~/store/config/state";

const languages: { value: Language; key: TextIn<"chooselanguageScreen"> }[] = [
  { value: "en", key: "english" },
  { value: "vi", key: "vietnam" },
  { value: "cn", key: "china" },
];

export default function LanguageScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const current = useSelector(languageSelector);

  const choose = (language: Language) => {
    if (language !== current) mixpanelTrackEvent(MIXPANEL_EVENTS.LanguageChanged, { language });
    staticDispatch(setLanguageAction(language));
  };

  return (
    <ChoicePage
      title={t("preferenceScreen.language")}
      choices={languages.map(({ value, key }) => ({ value, label: t(`chooselanguageScreen.${key}`) }))}
      chosen={current}
      onChoose={choose}
    />
  );
}
