/*
 * Lets any code open a sheet by its id alone. The id picks a title and a way to draw, and the
 * function that closes the result is kept under the same id until the sheet is hidden or shown
 * again.
 */
import { translate } from "~/i18n";
import type { PlainKey } from "~/i18n/keys";
import { ActionSheetSendHelper, type SendHelperPayload } from "./ActionSheetSendHelper";
import { present } from "./present";

/** The sheets that any screen may open by their id, with what each is given. */
interface Sheets {
  "action-send-sheet": SendHelperPayload;
}
type SheetLook<Payload> = { title: PlainKey; draw: (payload?: Payload) => React.ReactNode };

const sheets: { [Id in keyof Sheets]: SheetLook<Sheets[Id]> } = {
  "action-send-sheet": {
    title: "sendTokenScreen.titleSheet",
    draw: (payload) => <ActionSheetSendHelper payload={payload} />,
  },
};

const open = new Map<keyof Sheets, () => void>();

export function showSheet<Id extends keyof Sheets>(id: Id, payload?: Sheets[Id]) {
  // At most one sheet per id: the earlier one closes before its closing function is overwritten.
  hideSheet(id);
  const { title, draw } = sheets[id];
  open.set(
    id,
    present(() => draw(payload), { label: translate(title), square: true }),
  );
}

export function hideSheet(id: keyof Sheets) {
  // The user may have closed the sheet already, which leaves its function in the map; calling it
  // then does nothing.
  open.get(id)?.();
  open.delete(id);
}
