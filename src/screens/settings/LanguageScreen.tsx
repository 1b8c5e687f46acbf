/*
 * Offers the app's languages under the names given in the language table and stores the one
 * picked. The choices are built once, as those names do not depend on the current language.
 */
import { useSelector } from "react-redux";
import { ChoicePage } from "~/components/ChoicePage";
import { type Language, languageCodes, languages } from "~/core/languages";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { setLanguageAction } from "~/store/config/actions";
import { languageSelector } from "~/store/config/selectors";

const choices = languageCodes.map((value) => ({ value, label: languages[value].name }));

export default function LanguageScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const current = useSelector(languageSelector);

  // Picking the current language again is still dispatched, but not reported as a change.
  const choose = (language: Language) => {
    if (language !== current) mixpanelTrackEvent(MIXPANEL_EVENTS.LanguageChanged, { language });
    staticDispatch(setLanguageAction(language));
  };

  return <ChoicePage title={t("preferenceScreen.language")} choices={choices} chosen={current} onChoose={choose} />;
}
