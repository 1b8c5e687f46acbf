import { useState } from "react";
import type { PictureSource } from "./Picture";

/** Remembers a failure by the picture's address, so that a row that is given another picture tries that one. */
export function useFailedPicture(source: PictureSource | undefined) {
  const address = typeof source === "object" ? source.uri : source;
  const [failedAddress, setFailedAddress] = useState<typeof address>();
  return {
    address,
    failed: address === undefined || address === null || address === "" || address === failedAddress,
    onError: () => setFailedAddress(address),
  };
}
