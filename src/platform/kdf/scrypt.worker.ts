import type { ScryptInput } from "./api";
import { computeScrypt } from "./scrypt";

globalThis.onmessage = ({ data }: MessageEvent<ScryptInput>) => {
  let key: Uint8Array | undefined;
  try {
    key = computeScrypt(data);
  } catch {
    // Figures that make no sense, or more memory than there is.
  }
  globalThis.postMessage(key);
};
