import { Switch as ToolkitSwitch } from "react-native";
import { useColors } from "./useColors";

type SwitchProps = {
  value: boolean;
  onValueChange: (value: boolean) => void;
  /** What a screen reader calls it. */
  label: string;
};

// The toolkit's browser side takes the colours of the "on" position under names of its own.
const browserColors = (track: string, thumb: string) => ({ activeTrackColor: track, activeThumbColor: thumb });

export function Switch({ value, onValueChange, label }: SwitchProps) {
  const { primary, gray3, white } = useColors();
  return (
    <ToolkitSwitch
      accessibilityLabel={label}
      value={value}
      onValueChange={onValueChange}
      trackColor={{ false: gray3, true: primary }}
      thumbColor={white}
      ios_backgroundColor={gray3}
      {...browserColors(primary, white)}
    />
  );
}
