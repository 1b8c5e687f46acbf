import { sleeper } from "~/core/async";
import { addPendingTransaction, type TrackedTransactionScope } from "~/store/reactiveTransaction/actions";
import { type Carrier, carry, follow, type Outcome, type Payment, paymentOf, resume } from "~/wallet/payments";
import { otherClients } from "./chooseEndpoint";
import { loadTools } from "./loadTools";
import { decidePlace, findSent } from "./places";
import type { EvmProvider } from "./provider";
import type { EvmSigner } from "./signer";
import type { EvmRequest, SignedTransaction, TransferOptions } from "./types";

/** What the service of all EVM chains offers to those that follow a transaction. */
interface Endpoints {
  providers: Record<number, EvmProvider>;
  switchEndpoint(chainId: number): Promise<boolean>;
  /** After this the next reading asks the chain again. */
  forgetReadings(chainId: number): void;
}

type Sent = Pick<SignedTransaction, "hash" | "chainId" | "from"> & Partial<SignedTransaction>;

/** What has become of a transaction; nothing while that is open, or while no endpoint answers. */
async function findOutcome(service: Endpoints, sent: Sent): Promise<Outcome | undefined> {
  const provider = service.providers[sent.chainId];
  if (!provider) return undefined;
  try {
    const [client, note, { outcomeOf }] = await Promise.all([provider.client(), findSent(sent.hash), loadTools()]);
    const findOthers = () => otherClients(sent.chainId, provider.url);
    const outcome = await outcomeOf(client, findOthers, { ...note, ...sent });
    if (outcome) await decidePlace(sent.hash, outcome.blockTime ? "mined" : "lost");
    return outcome;
  } catch {
    await service.switchEndpoint(sent.chainId);
    return undefined;
  }
}

/** Waits until the chain has decided, however long that takes and whichever endpoints come and go. */
export async function waitFor(service: Endpoints, sent: Sent): Promise<Outcome> {
  for (let pause = 1000; ; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    const outcome = await findOutcome(service, sent);
    if (outcome) return outcome;
  }
}

const carrierOf = (service: Endpoints): Carrier => ({
  async offer({ chainId, signedTransaction }) {
    const { offer } = await loadTools();
    const client = await service.providers[chainId]?.client();
    if (client) await offer(client, signedTransaction as SignedTransaction["raw"]);
  },
  outcomeOf: ({ id, from, chainId, signedTransaction }) =>
    findOutcome(service, {
      hash: id as SignedTransaction["hash"],
      from,
      chainId,
      raw: signedTransaction as SignedTransaction["raw"],
    }),
  onSettled: ({ chainId }) => service.forgetReadings(chainId),
});

// With the signed bytes a payment can be carried through, whatever happens to the app.
const begin = (
  value: string,
  to: string,
  { hash: id, from, chainId, raw }: SignedTransaction,
  options: TransferOptions,
) => paymentOf(from, { id, from, to, value, chainId, signedTransaction: raw }, options);

/** Files a transfer that something else than `transfer` sends. */
export function file(value: string, to: string, signed: SignedTransaction, options: TransferOptions = {}) {
  const { scope, transaction } = begin(value, to, signed, options);
  addPendingTransaction(scope, { transaction });
}

/** Follows a filed transfer to its end. */
export const followFiled = (service: Endpoints, payment: Pick<Payment, "scope" | "transaction" | "memo" | "symbol">) =>
  follow(carrierOf(service), payment);

/** Prices move: five times what was shown is still a price. */
const maxGasPriceOf = ({ shownGasPrice }: TransferOptions) => BigInt(shownGasPrice ?? 0) * 5n || undefined;

const gasPriceOf = ({ gasPrice }: TransferOptions) => (gasPrice ? BigInt(gasPrice) : undefined);

/** Carries out what a person has confirmed, and keeps track of it. Throws when it was surely not sent. */
export async function transfer(
  service: Endpoints,
  signer: EvmSigner,
  request: EvmRequest,
  to: string,
  amount: string,
  options: TransferOptions,
): Promise<string> {
  const gasLimit = options.shownGas ?? request.gasLimit;
  const limits = { gasLimit, gasPrice: gasPriceOf(options), maxGasPrice: maxGasPriceOf(options) };
  const { hash } = await signer.sendTransaction({ ...request, ...limits }, (signed) =>
    carry(carrierOf(service), begin(amount, to, signed, options)),
  );
  return hash;
}

/** For a transfer that was pending when the app ended. Another network's waits until the app runs on that again. */
export async function settlePending(service: Endpoints, scope: TrackedTransactionScope, id: string) {
  if (service.providers[scope.chainId]) await resume(carrierOf(service), scope, id);
}
