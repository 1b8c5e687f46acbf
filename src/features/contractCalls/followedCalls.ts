import { useSyncExternalStore } from "react";
import { waitWhilePending } from "~/chains/evm/sending/waitForCall";
import type { NoteOf, SignedTransaction } from "~/chains/evm/types";
import { Declined } from "~/payments/feeLimit";
import { saveLogOnSentry } from "~/services/crashLog";
import { journal, type Note } from "~/store/journal";
import { VYNController } from "~/wallet/controller";

/** What a contract was asked for, in storage from before it leaves until the chain has decided. */
interface CallNote<Order> extends Note {
  chainId: number;
  from: string;
  order: Order;
}

/** Nobody tells whether a call has arrived. The user gets no message, and may ask for it again. */
export class EndUnknown extends Error {}

/**
 * Contract calls of one kind that the user has confirmed. Each is sent once, and its result is reported even when the
 * screen is closed or the app was restarted.
 */
export function followedCalls<Order>(
  kind: "revocation" | "referralClaim",
  /** Equal for what is the same thing. */
  keyOf: (order: Order) => string,
  onEnd: (order: Order, isDone: boolean) => void,
) {
  const ends = new Map<string, Promise<boolean>>();
  const listeners = new Set<() => void>();
  let running: readonly string[] = [];
  const redraw = () => {
    running = [...ends.keys()];
    for (const listener of listeners) listener();
  };
  const listen = (listener: () => void) => {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  };

  /** Simultaneous calls for the same order share one result. Never throws. */
  function carryOut(order: Order, act: () => Promise<boolean>): Promise<boolean> {
    const key = keyOf(order);
    const known = ends.get(key);
    if (known) return known;
    const acting = async () => {
      const end = await act().catch((error) => {
        if (error instanceof Declined || error instanceof EndUnknown) return undefined;
        saveLogOnSentry(`${kind} - ${error}`);
        return false;
      });
      ends.delete(key);
      redraw();
      // After a "no" the user needs no message.
      if (end !== undefined) onEnd(order, end);
      return end === true;
    };
    const end = acting();
    ends.set(key, end);
    redraw();
    return end;
  }

  return {
    /** `act` hands its argument to `callContract`. */
    start(order: Order, act: (noteOf: NoteOf) => Promise<boolean>): Promise<boolean> {
      const noteOf = ({ hash, chainId, from }: SignedTransaction): CallNote<Order> => ({
        kind,
        id: hash,
        chainId,
        from,
        order,
      });
      return carryOut(order, () => act(noteOf));
    },

    /** For the start of the app: goes on with what was under way when it ended. */
    async resume() {
      const service = VYNController.getWalletController();
      for (const note of await journal.all<CallNote<Order>>(kind)) {
        const { id, chainId, from, order } = note;
        if (!service?.providers[chainId]) continue;
        carryOut(order, async () => {
          const outcome = await waitWhilePending(service, { hash: id as `0x${string}`, chainId, from });
          await journal.remove(note);
          if (!outcome) throw new EndUnknown();
          return outcome.status === "successful";
        });
      }
    },

    /** Tells of each order whether it is being carried out. */
    useRunning() {
      const keys = useSyncExternalStore(listen, () => running);
      return (order: Order) => keys.includes(keyOf(order));
    },
  };
}
