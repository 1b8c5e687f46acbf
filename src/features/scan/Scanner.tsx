/*
 * Shows the camera's view and hands over the text of a QR code, read either live or from a chosen
 * picture. The close button, a camera read and a chosen picture all end the search through
 * `leave`, which lets the first of them pass and turns the later ones away. `onClose` therefore
 * runs once, and before `onSuccess`. `isPatient` decides whether a picture leaves before or after
 * it has been read.
 */
import { useRef, useState } from "react";
import { Image, View } from "react-native";
import { darkColors } from "~/components/colors";
import { AppImages } from "~/components/images/appImages";
import { QRScanner } from "~/components/QRScanner";
import { RoundButton } from "~/components/RoundButton";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { imagePicker } from "~/platform/imagePicker";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";
import { askPermission } from "../permissions/askPermission";

type ScannerProps = {
  title: string;
  onClose: () => void;
  onSuccess: (text: string) => void;
  /** A chosen picture without a code in it changes nothing. Otherwise any picture ends the search. */
  isPatient?: boolean;
};

/** Reads a QR code with the camera or from a picture. Ask for the camera's permission before showing it. */
export function Scanner({ title, onClose, onSuccess, isPatient }: ScannerProps) {
  const { t } = useTranslation();
  // While it "opens", neither the corners nor the message is drawn; "ready" brings the corners,
  // "missing" covers the view with the message.
  const [camera, setCamera] = useState<"opens" | "ready" | "missing">("opens");
  const isDone = useRef(false);

  /** The camera goes on reading while the sheet moves away. */
  const leave = () => {
    // A ref and not state: two reads can arrive before the next render, and both would then still
    // find the old value. Callers go on only when this returns true.
    const isFirst = !isDone.current;
    isDone.current = true;
    if (isFirst) onClose();
    return isFirst;
  };

  const choosePicture = async () => {
    // On Android the picker opens without this question. Elsewhere a refusal closes the scanner,
    // unless it is patient.
    if (!OS.IS_Android && !(await askPermission("photos"))) {
      if (!isPatient) leave();
      return;
    }
    // Has to come before the picker opens, since choosing a picture puts the app in the
    // background.
    setIgnoreBackgroundState(true);
    const picture = await imagePicker.pick("library");
    // A cancelled choice leaves the scanner open. An impatient one leaves here, before the picture
    // is read, and drops the picture if the camera found a code in the meantime.
    if (!picture || (!isPatient && !leave())) return;
    const text = await imagePicker.readQR(picture.uri);
    // An impatient scanner has already left, and a second `leave` would return false and lose the
    // text, so it is called here for a patient one alone.
    if (text && (!isPatient || leave())) onSuccess(text);
  };

  return (
    <View style={styles.page}>
      <RoundButton
        glyph="close-round"
        label={t("sendTokenScreen.cancel")}
        color="#000000"
        fill="#FFFFFF"
        onPress={leave}
        style={styles.close}
      />

      <TextVYN typo="title" large textAlign="center" paddingHorizontal={56}>
        {title}
      </TextVYN>

      <View style={styles.view}>
        <QRScanner
          onRead={(text) => {
            if (leave()) onSuccess(text);
          }}
          onReady={() => setCamera("ready")}
          onFail={() => setCamera("missing")}
          style={styles.camera}
        />
        {camera === "missing" && (
          <View style={styles.missing}>
            <TextVYN textAlign="center">{t("sendTokenScreen.noCamera")}</TextVYN>
          </View>
        )}
        {camera === "ready" && corners.map((corner) => <View key={corner} style={[styles.corner, styles[corner]]} />)}
      </View>

      <Touchable onPress={choosePicture} style={styles.gallery}>
        <Image source={AppImages.gallery} style={styles.picture} />
        <TextVYN textAlign="center">{t("sendTokenScreen.tilteChooseImageScan")}</TextVYN>
      </Touchable>
    </View>
  );
}

/**
 * Each entry is a React key and also the name of a style below, so the two have to change
 * together.
 */
const corners = ["topLeft", "topRight", "bottomLeft", "bottomRight"] as const;
/**
 * The corners start 8 outside the view, so a line of 4 reaches from -8 to -4 and leaves a gap of 4
 * beside the picture.
 */
const line = 4;

const styles = createStyles({
  page: { flex: 1, alignItems: "center", justifyContent: "space-evenly", paddingTop: OS.StatusBar_Height + 32 },
  close: { position: "absolute", top: OS.StatusBar_Height + 16, left: 16 },
  view: { width: 300, height: 300 },
  camera: { width: 300, height: 300, borderRadius: 16, overflow: "hidden", backgroundColor: "#000000" },
  missing: {
    position: "absolute",
    top: 0,
    left: 0,
    width: 300,
    height: 300,
    padding: 32,
    borderRadius: 16,
    justifyContent: "center",
    backgroundColor: darkColors.setting_item_color,
  },
  corner: { position: "absolute", width: 44, height: 44, borderColor: "#FFFFFF" },
  topLeft: { top: -8, left: -8, borderTopWidth: line, borderLeftWidth: line, borderTopLeftRadius: 24 },
  topRight: { top: -8, right: -8, borderTopWidth: line, borderRightWidth: line, borderTopRightRadius: 24 },
  bottomLeft: { bottom: -8, left: -8, borderBottomWidth: line, borderLeftWidth: line, borderBottomLeftRadius: 24 },
  bottomRight: { bottom: -8, right: -8, borderBottomWidth: line, borderRightWidth: line, borderBottomRightRadius: 24 },
  gallery: { alignItems: "center", gap: 12 },
  picture: { width: 71, height: 71 },
});
