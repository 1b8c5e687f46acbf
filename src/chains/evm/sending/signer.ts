import { hex } from "@scure/base";
import type { Hex } from "viem";
import { largest } from "~/core/amounts";
import { enqueue } from "~/core/enqueue";
import { compareChecksumAddress } from "~/core/evmAddress";
import { evmAddress } from "~/keys/derivation/evm";
import { signDigest, signPersonalMessage } from "~/keys/evmSignature";
import { Refusal } from "~/payments/refusal";
import { journal, type Note } from "~/store/journal";
import { loadTools } from "../loadTools";
import type { EvmProvider } from "../nodes/provider";
import { unlessStuck } from "../nodes/secondOpinions";
import type { EvmService } from "../service";
import type { EvmRequest, NoteOf, Quote, SignedTransaction } from "../types";
import type { Agreement } from "./agreement";
import { readGasPrice, readOffer, withinMeans } from "./gasPrice";
import { changedNote, isTimeOver, sentNoteOf } from "./nonces";
import { sendSigned } from "./sendSigned";
import { findLeastPrice, suggestNonce } from "./suggestNonce";

export const isKeyOf = (privateKey: string, address: string) => evmAddress(privateKey) === address;

/** Signs a personal message for a wallet that is not connected. */
export const signMessageWith = signPersonalMessage;

/** The connected wallet on one chain. It refuses to sign as soon as another wallet is connected. */
export class EvmSigner {
  constructor(
    private readonly first: EvmProvider,
    readonly address: string,
    /** Returns the private key. Throws once the wallet is not the connected one any more. */
    private readonly unlock: () => string,
    /** Follows what `submit` has sent to its end: `IAppWallet.waitFor`. */
    private readonly follow: (signed: SignedTransaction) => unknown = () => {},
    /** Replaces nodes that fail. Without it the signer keeps to its first one. */
    private readonly service?: EvmService,
  ) {}

  /** The node of the moment. */
  get provider(): EvmProvider {
    return this.service?.providers[this.first.chainId] ?? this.first;
  }

  /** A signer of the same wallet that uses this node and no other one. */
  connect = (provider: EvmProvider) => new EvmSigner(provider, this.address, this.unlock, this.follow);

  /** Asks the node of the moment, and another one when that fails. Nothing may be sent in the question. */
  withFailover = <Answer>(question: (provider: EvmProvider) => Promise<Answer>): Promise<Answer> =>
    this.service ? this.service.withFailover(this.first.chainId, question) : question(this.first);

  async getBalance(): Promise<bigint> {
    const client = await this.provider.client();
    return client.getBalance({ address: this.address as Hex });
  }

  /** Without margin. */
  async estimateGas(request: EvmRequest): Promise<bigint> {
    const [client, { callOf }] = await Promise.all([this.provider.client(), loadTools()]);
    return client.estimateGas(callOf(this.address, request));
  }

  /** A dry run. Throws when the chain would refuse it. */
  async call(request: EvmRequest): Promise<Hex | undefined> {
    const [client, { callOf }] = await Promise.all([this.provider.client(), loadTools()]);
    return (await client.call(callOf(this.address, request))).data;
  }

  /** The gas limit, price and whole fee of a transaction, to be shown before it is confirmed. */
  async quote(request: EvmRequest): Promise<Quote> {
    const { provider, address } = this;
    const [client, { findGasLimit, findDataFee }] = await Promise.all([provider.client(), loadTools()]);
    const [gasLimit, dataFee, price, leastPrice, offer] = await Promise.all([
      unlessStuck(provider, findGasLimit(client, address, request)),
      findDataFee(client, provider.chainId, address, request),
      request.gasPrice ?? readGasPrice(provider, request.shownPrice),
      findLeastPrice(provider, address),
      request.gasPrice === undefined ? readOffer(provider) : undefined,
    ]);
    const gasPrice = largest(price, leastPrice);
    return { gasLimit, gasPrice, fee: gasLimit * gasPrice + dataFee, blockPrice: offer?.blockPrice };
  }

  /**
   * Signs with any node that works. What was signed is then sent once, outside of `withFailover`: no error behind a broadcast can
   * make a second payment.
   *
   * Throws a `Refusal` when the transaction would do more than the user has agreed to, and `FeeHasRisen` when it costs
   * more.
   */
  signTransaction = (request: EvmRequest, agreement: Agreement): Promise<SignedTransaction> =>
    this.withFailover(() => this.signHere(request, agreement));

  private async signHere(request: EvmRequest, agreement: Agreement): Promise<SignedTransaction> {
    const { provider, address } = this;
    const { chainId } = provider;
    if (!compareChecksumAddress(agreement.from, address)) throw new Refusal("Another account was shown");
    const [client, { findGasLimit, findDataFee, signWithin }] = await Promise.all([provider.client(), loadTools()]);
    const [gasLimit, dataFee, { nonce, leastPrice }, offer] = await Promise.all([
      unlessStuck(provider, findGasLimit(client, address, request)),
      findDataFee(client, chainId, address, request),
      request.nonce === undefined ? suggestNonce(provider, address) : { nonce: request.nonce, leastPrice: 0n },
      request.gasPrice === undefined ? readOffer(provider) : undefined,
    ]);
    const shownPrice = request.shownPrice ?? (gasLimit && largest(agreement.shownFee - dataFee, 0n) / gasLimit);
    const price = request.gasPrice ?? (await readGasPrice(provider, shownPrice, offer));
    const gasPrice = largest(withinMeans(price, request.mostPrice, offer?.blockPrice), leastPrice);
    const priced = { ...request, gasLimit, gasPrice, nonce };
    // The same account, in the letter case that the journal uses.
    const signed = signWithin(chainId, priced, dataFee, { ...agreement, from: address }, this.signDigest);
    // Last of all: each step before may have taken long.
    if (isTimeOver(request)) throw new Refusal("The time for this transaction is over");
    return request.expiresAt ? { ...signed, expiresAt: request.expiresAt } : signed;
  }

  /**
   * Until `act` has returned, nothing else of the account is signed on this chain. From signing to the stored note a
   * transaction needs that, or the next one would get the same nonce.
   */
  inTurn = <Answer>(act: () => Promise<Answer>): Promise<Answer> =>
    enqueue(`${this.provider.chainId} ${this.address}`, act);

  /**
   * Signs and sends anything but a transfer, which has a record of its own: see `sendPayment`. Throws when it was surely
   * not sent. Otherwise it may arrive, whatever the node answered: `IAppWallet.waitFor` tells how it ends.
   */
  sendTransaction(request: EvmRequest, agreement: Agreement, noteOf?: NoteOf): Promise<SignedTransaction> {
    return this.inTurn(async () => {
      const signed = await this.signTransaction(request, agreement);
      await this.submit(signed, ...(noteOf ? [noteOf(signed)] : []));
      return signed;
    });
  }

  /**
   * Stores a signed transaction, then broadcasts it. It keeps its nonce until the chain has decided, and the next start
   * goes on with it. The notes `beside` are written in the same step, and removed when the node refuses it.
   */
  async submit(signed: SignedTransaction, ...beside: Note[]) {
    const { url, isProtected } = this.provider;
    await journal.keep<Note>(sentNoteOf(signed, isProtected ? url : undefined), ...beside);
    try {
      await sendSigned(this.provider, signed);
    } catch (error) {
      if (error instanceof Refusal) {
        await journal.exchange(beside, ...(await changedNote(signed.hash, error)));
        throw error;
      }
      // After any other error a node may have it all the same.
    }
    this.follow(signed);
  }

  signMessage = (message: string | Uint8Array): Hex => signPersonalMessage(message, this.unlock());

  /** A structured message (EIP-712), given as JSON text. */
  async signTypedData(typed: string): Promise<Hex> {
    const { hashTypedText } = await loadTools();
    return this.signDigest(hashTypedText(typed));
  }

  /** Signs any 32 bytes: the caller must know what they are the hash of. */
  signDigest = (digest: Hex): Hex => signDigest(hex.decode(digest.slice(2)), this.unlock());
}
