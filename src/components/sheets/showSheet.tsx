import { ActionSheetSendHelper, type SendHelperPayload } from "./ActionSheetSendHelper";
import { present } from "./present";

/** The sheets that any screen may open by their id, with what each is given. */
interface Sheets {
  "action-send-sheet": SendHelperPayload;
}
const sheets: { [Id in keyof Sheets]: (payload?: Sheets[Id]) => React.ReactNode } = {
  "action-send-sheet": (payload) => <ActionSheetSendHelper payload={payload} />,
};

const open = new Map<keyof Sheets, () => void>();

export function showSheet<Id extends keyof Sheets>(id: Id, payload?: Sheets[Id]) {
  hideSheet(id);
  open.set(
    id,
    present(() => sheets[id](payload)),
  );
}

export function hideSheet(id: keyof Sheets) {
  open.get(id)?.();
  open.delete(id);
}
