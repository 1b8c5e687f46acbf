import { type Ref, useImperativeHandle, useRef } from "react";
import { darkColors } from "~/components/colors";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { FixedColors } from "~/components/useColors";
import { Scanner } from "~/features/scan/Scanner";
import { useTranslation } from "~/i18n";

export interface ScanHandle {
  open(): void;
  close(): void;
}

type ScanModalRefProps = { ref?: Ref<ScanHandle>; onSuccess: (text: string) => void };

/**
 * Reads a QR code with the camera or from a picture. Ask for the camera's permission before opening it. It stays open
 * in the background, since choosing a picture also puts the app there.
 */
export function ScanModalRef({ ref, onSuccess }: ScanModalRefProps) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.closeModal();
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.showModal(), close }));

  return (
    // Beside a camera's picture everything else is dark, in every theme.
    <FixedColors.Provider value={darkColors}>
      <Sheet ref={sheet} placement="full" swipeBody label={t("sendTokenScreen.titleScan")}>
        <Scanner title={t("sendTokenScreen.titleScan")} onClose={close} onSuccess={onSuccess} />
      </Sheet>
    </FixedColors.Provider>
  );
}
