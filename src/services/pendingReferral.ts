import { enqueue } from "~/core/enqueue";
import { storage } from "~/platform/storage";

const CODE = "referral";
const WALLET = "referralWallet";

const inTurn = <T>(action: () => Promise<T>) => enqueue(CODE, action);

/**
 * A friend's code that no wallet has applied yet, and the EVM address of the wallet that it is for: "" until there is one.
 * It outlives the app: people close it before they have a wallet, or before the service answers.
 */
export const pendingReferral = {
  entries: [CODE, WALLET],

  read: () =>
    inTurn(async () => {
      const [code, wallet] = [await storage.get(CODE), await storage.get(WALLET)];
      return code && wallet !== undefined ? { code, wallet: wallet ?? "" } : undefined;
    }),

  keep: (code: string, wallet = "") =>
    inTurn(async () => {
      const isKept = (await storage.get(CODE)) === code;
      // Wherever the app ends, no code lies beside the wallet of an earlier one.
      if (!isKept && !(await storage.remove(CODE))) return;
      if ((await storage.set(WALLET, wallet)) && !isKept) await storage.set(CODE, code);
    }),

  /** Unless another code has taken its place, or it is for another wallet by now. */
  forget: (code: string, wallet: string) =>
    inTurn(async () => {
      const isSame = (await storage.get(CODE)) === code && (await storage.get(WALLET)) === wallet;
      if (isSame && (await storage.remove(CODE))) await storage.remove(WALLET);
    }),

  /** Its wallet is given up before it was finished. The next one is the first. */
  release: () => inTurn(() => storage.remove(WALLET)),
};
