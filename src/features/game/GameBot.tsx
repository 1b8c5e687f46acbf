import { type Ref, useImperativeHandle, useRef } from "react";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { AutoBetSettingModal } from "./BotSettings";
import { DAppAutoView } from "./BotStatus";
import { useGameBot } from "./useGameBot";

export interface GameBotHandle {
  /** Asks whether the bot shall play, and with what. */
  open(): void;
}

/** The betting bot over the game's page. What it shows changes often, and the page under it is not drawn anew for that. */
export function GameBot({ ref }: { ref: Ref<GameBotHandle> }) {
  const sheet = useRef<SheetHandle>(null);
  const { open, stop } = useGameBot(sheet);
  useImperativeHandle(ref, () => ({ open }));
  return (
    <>
      <DAppAutoView onStop={stop} />
      <AutoBetSettingModal ref={sheet} />
    </>
  );
}
