import { CameraView } from "expo-camera";
import type { QRScannerProps } from "./api";

/** What the back camera sees. It needs the permission beforehand. */
export const QRScanner = ({ onRead, onReady, onFail, style }: QRScannerProps) => (
  <CameraView
    facing="back"
    barcodeScannerSettings={{ barcodeTypes: ["qr"] }}
    onBarcodeScanned={({ data }) => data && onRead(data)}
    onCameraReady={onReady}
    onMountError={onFail}
    style={style}
  />
);
