import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { Image, Pressable, View } from "react-native";
import { askPermission } from "~/components/askPermission";
import { themeColorSets } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { QRScanner } from "~/components/QRScanner";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { FixedColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { imagePicker } from "~/platform/imagePicker";
import { setIgnoreBackgroundState } from "~/services/background";

export interface ScanHandle {
  open(): void;
  close(): void;
}

type ScanModalRefProps = { ref?: Ref<ScanHandle>; onSuccess: (text: string) => void };

/**
 * Reads a QR code with the camera or from a picture. Whoever opens it has the permission for the camera. It stays when the
 * app goes out of sight, because that is what choosing a picture looks like.
 */
export function ScanModalRef({ ref, onSuccess }: ScanModalRefProps) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.closeModal();
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.showModal(), close }));

  return (
    // Beside a camera's picture everything else is dark, in every theme.
    <FixedColors.Provider value={themeColorSets.dark}>
      <Sheet ref={sheet} placement="full" swipeBody label={t("sendTokenScreen.titleScan")}>
        <Scanner onClose={close} onSuccess={onSuccess} />
      </Sheet>
    </FixedColors.Provider>
  );
}

function Scanner({ onClose, onSuccess }: { onClose: () => void; onSuccess: (text: string) => void }) {
  const { t } = useTranslation();
  const [isReady, setIsReady] = useState(false);
  const isDone = useRef(false);

  /** The camera goes on reading while the sheet moves away. */
  const leave = () => {
    const isFirst = !isDone.current;
    isDone.current = true;
    onClose();
    return isFirst;
  };

  const choosePicture = async () => {
    if (!OS.IS_Android && !(await askPermission("photos"))) return leave();
    setIgnoreBackgroundState(true);
    const picture = await imagePicker.pick("library");
    if (!picture || !leave()) return;
    const text = await imagePicker.readQR(picture.uri);
    if (text) onSuccess(text);
  };

  return (
    <View style={styles.page}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t("sendTokenScreen.cancel")}
        hitSlop={12}
        onPress={leave}
        style={({ pressed }) => [styles.close, pressed && styles.pressed]}
      >
        <AppIcon name="close-round" size={20} color="#000000" />
      </Pressable>

      <TextVYN typo="title" large textAlign="center" paddingHorizontal={72}>
        {t("sendTokenScreen.titleScan")}
      </TextVYN>

      <View style={styles.view}>
        <QRScanner
          onRead={(text) => {
            if (leave()) onSuccess(text);
          }}
          onReady={() => setIsReady(true)}
          style={styles.camera}
        />
        {isReady && corners.map((corner) => <View key={corner} style={[styles.corner, styles[corner]]} />)}
      </View>

      <Pressable
        accessibilityRole="button"
        onPress={choosePicture}
        style={({ pressed }) => [styles.gallery, pressed && styles.pressed]}
      >
        <Image source={AppImages.gallery} style={styles.picture} />
        <TextVYN textAlign="center">{t("sendTokenScreen.tilteChooseImageScan")}</TextVYN>
      </Pressable>
    </View>
  );
}

const corners = ["topLeft", "topRight", "bottomLeft", "bottomRight"] as const;
const line = 4;

const styles = createStyles({
  page: { flex: 1, alignItems: "center", justifyContent: "space-evenly", paddingTop: OS.StatusBar_Height + 32 },
  close: {
    position: "absolute",
    top: OS.StatusBar_Height + 16,
    left: 16,
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "#FFFFFF",
  },
  view: { width: 300, height: 300 },
  camera: { width: 300, height: 300, borderRadius: 16, overflow: "hidden", backgroundColor: "#000000" },
  corner: { position: "absolute", width: 44, height: 44, borderColor: "#FFFFFF" },
  topLeft: { top: -8, left: -8, borderTopWidth: line, borderLeftWidth: line, borderTopLeftRadius: 24 },
  topRight: { top: -8, right: -8, borderTopWidth: line, borderRightWidth: line, borderTopRightRadius: 24 },
  bottomLeft: { bottom: -8, left: -8, borderBottomWidth: line, borderLeftWidth: line, borderBottomLeftRadius: 24 },
  bottomRight: { bottom: -8, right: -8, borderBottomWidth: line, borderRightWidth: line, borderBottomRightRadius: 24 },
  gallery: { alignItems: "center", gap: 12 },
  picture: { width: 71, height: 71 },
  pressed: { opacity: 0.5 },
});
