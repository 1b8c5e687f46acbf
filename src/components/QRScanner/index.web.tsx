/*
 * Opens the camera once on mount, plays it in a video element and copies frame after frame to a
 * canvas, where jsQR looks for a code. The loop and the camera's tracks both end on unmount.
 */
import { useEffect, useRef } from "react";
import { View } from "react-native";
import type { QRScannerProps } from "./api";

const PAUSE = 150;
/** A code that fills a good part of the view is read just as well from a small picture, and much sooner. */
const LONGEST_SIDE = 640;

/** What the back camera sees. The search for codes is fetched with the first one. */
export function QRScanner({ onRead, onReady, onFail, style }: QRScannerProps) {
  const player = useRef<HTMLVideoElement>(null);
  const listener = useRef({ onRead, onReady, onFail });
  // Runs after each render, so the camera effect, which runs only on mount, calls the newest
  // callbacks without opening the camera again.
  useEffect(() => {
    listener.current = { onRead, onReady, onFail };
  });

  useEffect(() => {
    const video = player.current;
    let isOpen = true;
    let stream: MediaStream | undefined;

    async function watch() {
      if (!video) return;
      stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: "environment" } });
      // The view may close while the user is still being asked. The cleanup has then run with no
      // stream to stop, so it is stopped here.
      if (!isOpen) return release();
      video.srcObject = stream;
      await video.play();
      listener.current.onReady?.();

      const { default: search } = await import("jsqr");
      // Shrinks but never enlarges: 1280 by 720 gives 0.5 and a canvas of 640 by 360, while 320 by
      // 240 stays as it is.
      const factor = Math.min(1, LONGEST_SIDE / Math.max(video.videoWidth, video.videoHeight));
      const [width, height] = [Math.round(video.videoWidth * factor), Math.round(video.videoHeight * factor)];
      const canvas = Object.assign(document.createElement("canvas"), { width, height });
      const picture = canvas.getContext("2d", { willReadFrequently: true });
      while (isOpen && picture) {
        picture.drawImage(video, 0, 0, width, height);
        const text = search(picture.getImageData(0, 0, width, height).data, width, height)?.data;
        if (text) listener.current.onRead(text);
        await new Promise((done) => setTimeout(done, PAUSE));
      }
    }
    const release = () => {
      for (const track of stream?.getTracks() ?? []) track.stop();
    };

    // Also catches a failed load of the search, so `onFail` can follow `onReady`. Failures after
    // closing are dropped.
    watch().catch(() => isOpen && listener.current.onFail?.());
    return () => {
      isOpen = false;
      release();
    };
  }, []);

  return (
    <View style={style}>
      <video ref={player} muted playsInline style={{ width: "100%", height: "100%", objectFit: "cover" }} />
    </View>
  );
}
