/*
 * Lists the preferences, each row leading to its own screen. Currency and language also show their
 * current value, read from the store, so a row is up to date when the user comes back from
 * choosing.
 */
import { useSelector } from "react-redux";
import { NoFlexContainer } from "~/components/containers";
import { Page } from "~/components/Page";
import { SettingRow } from "~/components/SettingRow";
import { useHideModal } from "~/components/useHideModal";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { currencySelector, languageSelector } from "~/store/config/selectors";

export default function PreferenceScreen() {
  const { t } = useTranslation();
  const currency = useSelector(currencySelector);
  const language = useSelector(languageSelector);
  useHideModal();

  // `label` does three jobs: it is the row's React key, the end of its translation key (`currency`
  // becomes `preferenceScreen.currency`) and, through its type, a check that such a text exists.
  // It must therefore stay unique. Rows without a `value` show only their label.
  const rows: { label: TextIn<"preferenceScreen">; value?: string; route: string }[] = [
    { label: "currency", value: currency.toUpperCase(), route: Screen_Name.Currency },
    { label: "language", value: language.toUpperCase(), route: Screen_Name.Language },
    { label: "accountIdenticon", route: Screen_Name.AccountIdenticon },
    { label: "appearance", route: Screen_Name.SelectTheme },
  ];
  return (
    <Page title={t("preferenceScreen.headerTitle")}>
      <NoFlexContainer alignItems="stretch" gap={12}>
        {rows.map(({ label, value, route }) => (
          <SettingRow
            key={label}
            label={t(`preferenceScreen.${label}`)}
            value={value}
            onPress={() => NavigationService.navigate(route)}
          />
        ))}
      </NoFlexContainer>
    </Page>
  );
}
