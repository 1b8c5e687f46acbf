import { type Ref, useCallback, useImperativeHandle, useRef } from "react";
import type { SheetHandle } from "./Sheet";

/** For a component around a sheet: its owner opens it by the handle, and it can close by itself. */
export function useSheet(ref: Ref<SheetHandle> | undefined) {
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => sheet.current as SheetHandle, []);
  const close = useCallback(() => sheet.current?.closeModal(), []);
  return { sheet, close };
}
