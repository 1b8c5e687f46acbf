/*
 * Shows text fields and setting rows in their different states: fixed, editable, hidden with an
 * error, switched on and merely pressable. The editable ones are controlled from the local state
 * of Fields, and nothing typed here goes further than that.
 */
import { useState } from "react";
import { ClearButton } from "~/components/ClearButton";
import { AppIcon } from "~/components/icons/AppIcon";
import { Option } from "~/components/Option";
import { SearchInputProps } from "~/components/SearchInput";
import { SettingRow } from "~/components/SettingRow";
import { TextField } from "~/components/TextField";
import { useColors } from "~/components/useColors";
import { Section } from "./Section";

export function Fields() {
  const { text, sematicRed } = useColors();
  // Two checks read this differently. The clear button appears for anything but "", while
  // validation trims first: three spaces fail as a name, yet can still be cleared. Clearing sets
  // "", which also takes the button away.
  const [name, setName] = useState("Ví chính");
  const [address, setAddress] = useState("0x71C7656EC7ab88b098defB751B7401B5f6d8976F");
  // One flag feeds two rows: pressing the fingerprint row flips it, and the option in the row
  // below follows. It is only sample state and turns on no real unlocking.
  const [isOn, setIsOn] = useState(true);
  // "Form Label" and "Password" get a constant value and no change handler, so their content stays
  // as written here. The last two rows get empty handlers, which makes them pressable rows without
  // an effect.
  return (
    <Section title="Fields and settings">
      <TextField noFlex title="Form Label" placeholder="Placeholder" value="Sample value" />
      <TextField
        noFlex
        title="Wallet name"
        placeholder="Leave it empty to see the error"
        value={name}
        onChangeText={setName}
        maxLength={32}
        errorMessage="A wallet needs a name"
        rightComponent={name !== "" && <ClearButton onPress={() => setName("")} />}
        onValidate={() => name.trim() !== ""}
      />
      <TextField
        noFlex
        title="Receiver"
        value={address}
        onChangeText={setAddress}
        rightComponent={<AppIcon name="qr_code_scanner-round" size={24} color={text} />}
      />
      <TextField noFlex title="Password" value="12345" secureTextEntry error errorMessage="At least 8 characters" />
      <SearchInputProps />
      <SettingRow
        icon="fingerprint-round"
        label="Unlock by fingerprint"
        caption="Instead of the PIN"
        isOn={isOn}
        onPress={() => setIsOn(!isOn)}
      />
      <SettingRow label="One of several choices" right={<Option selected={isOn} />} />
      <SettingRow icon="error-round" alarm={sematicRed} label="Back this wallet up" onPress={() => {}} />
      <SettingRow icon="language-outlined" label="Currency" value="US Dollar" onPress={() => {}} />
    </Section>
  );
}
