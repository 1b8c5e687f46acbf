/*
 * Offers the known currencies as a choice list and stores the code that is picked. The stored code
 * is lowered before it is compared, so that it matches a choice.
 */
import { useSelector } from "react-redux";
import { ChoicePage } from "~/components/ChoicePage";
import { useTranslation } from "~/i18n";
import { staticDispatch } from "~/store/access";
import { setCurrencyApp } from "~/store/config/actions";
import { CURRENCY } from "~/store/config/currencies";
import { currencySelector } from "~/store/config/selectors";

/**
 * A code `usd` named `US Dollar` reads `USD - US Dollar`; the value handed to the store stays
 * `usd`.
 */
const choices = CURRENCY.map(({ code, name }) => ({ value: code, label: `${code.toUpperCase()} - ${name}` }));

export default function CurrencyScreen() {
  const { t } = useTranslation();
  // A fresh app holds its first currency in capitals.
  const current = useSelector(currencySelector).toLowerCase();
  return (
    <ChoicePage
      title={t("preferenceScreen.currency")}
      choices={choices}
      chosen={current}
      onChoose={(code) => staticDispatch(setCurrencyApp(code))}
    />
  );
}
