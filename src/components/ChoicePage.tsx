import { NoFlexContainer } from "./containers";
import { AppIcon } from "./icons/AppIcon";
import { Page } from "./Page";
import { SettingRow } from "./SettingRow";
import { useColors } from "./useColors";

type ChoicePageProps<Value> = {
  title: string;
  choices: { value: Value; label: string }[];
  chosen: Value;
  onChoose: (value: Value) => void;
};

/** A screen that offers one of a few things. It stays open, and the tick moves to the choice. */
export function ChoicePage<Value extends string | number>({
  title,
  choices,
  chosen,
  onChoose,
}: ChoicePageProps<Value>) {
  const { primary } = useColors();
  return (
    <Page title={title}>
      <NoFlexContainer alignItems="stretch" gap={12}>
        {choices.map(({ value, label }) => (
          <SettingRow
            key={value}
            label={label}
            selected={value === chosen}
            onPress={() => onChoose(value)}
            right={value === chosen ? <AppIcon name="done_all-round" size={24} color={primary} /> : null}
          />
        ))}
      </NoFlexContainer>
    </Page>
  );
}
