/*
 * Offers the themes as a choice list, then reports and stores the one picked. The labels are
 * translated while drawing, since they need `t`, so each theme needs a text under
 * `selectThemeScreen`.
 */
import { useSelector } from "react-redux";
import { ChoicePage } from "~/components/ChoicePage";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { setTheme } from "~/store/config/actions";
import { themeSelector } from "~/store/config/selectors";
import { type Theme, themes } from "~/store/config/state";

export default function SelectThemeScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const current = useSelector(themeSelector);

  // Nothing here compares with the current theme, so each call is reported, even for the same one.
  const choose = (theme: Theme) => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.ChangeTheme, { theme });
    staticDispatch(setTheme(theme));
  };

  return (
    <ChoicePage
      title={t("preferenceScreen.appearance")}
      choices={themes.map((value) => ({ value, label: t(`selectThemeScreen.${value}`) }))}
      chosen={current}
      onChoose={choose}
    />
  );
}
