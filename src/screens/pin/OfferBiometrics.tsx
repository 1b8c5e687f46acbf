/*
 * Shows a locked sheet with a switch for biometric unlock, if the device supports it, and a button
 * to go on. The switch shows what the security state in the store says, not a local copy, while
 * onContinue is left to the screen that owns the sheet and opens it through the ref.
 */
import { type Ref, useRef } from "react";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { NoFlexContainer } from "~/components/containers";
import { SettingRow } from "~/components/SettingRow";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { switchBiometricUnlock } from "~/features/pin/biometricPrompt";
import { useTranslation } from "~/i18n";
import { permissions } from "~/platform/permissions";
import { securitySelector } from "~/store/security/selectors";

type RequestFaceIdModalRefProps = { ref?: Ref<SheetHandle>; onContinue: () => void };

/** Offers biometric unlock. Only its button leads on. */
export function RequestFaceIdModalRef({ ref, onContinue }: RequestFaceIdModalRefProps) {
  const { t } = useTranslation();
  const { biometric, deviceSupportBiometric } = useSelector(securitySelector);
  // A ref and not state, since nothing on the sheet is drawn differently after a refusal.
  const wasRefused = useRef(false);
  const label = t("securityScreen.biometricLockLabel");

  const change = async () => {
    if (await switchBiometricUnlock()) return;
    // After a second try: only the system's settings can allow it now.
    if (wasRefused.current) permissions.openSettings();
    // The first failed attempt only sets this; the second finds it set and opens the system's
    // settings. It is not reset by a success.
    wasRefused.current = true;
  };

  return (
    <Sheet ref={ref} locked label={label}>
      <NoFlexContainer alignItems="stretch" gap={24} paddingHorizontal={16} paddingTop={8} paddingBottom={16}>
        {deviceSupportBiometric && (
          <SettingRow icon="fingerprint-round" label={label} isOn={biometric} onPress={change} />
        )}
        <Button primary block onClick={onContinue}>
          {t("startScreen.labelContinue")}
        </Button>
      </NoFlexContainer>
    </Sheet>
  );
}
