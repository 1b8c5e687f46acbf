import { hex } from "@scure/base";
import type { Hex } from "viem";
import { largest } from "~/core/amounts";
import { enqueue } from "~/core/enqueue";
import { compareChecksumAddress } from "~/core/evmAddress";
import { evmAddress } from "~/wallet/derivation/evm";
import { journal, type Note } from "~/wallet/journal";
import { Refusal } from "~/wallet/payments";
import type { Agreement } from "./agreement";
import { readGasPrice } from "./gasPrice";
import { loadTools } from "./loadTools";
import { sentNoteOf } from "./nonces";
import type { EvmProvider } from "./provider";
import { recoverSigner, signDigest, signPersonalMessage } from "./signature";
import { findLeastPrice, suggestNonce } from "./suggestNonce";
import { broadcast } from "./transactionOutcome";
import type { EvmRequest, Quote, SignedTransaction } from "./types";

export const isKeyOf = (privateKey: string, address: string) => evmAddress(privateKey) === address;

/** A personal message, for a wallet that is not connected. */
export const signMessageWith = signPersonalMessage;

/** The connected wallet on one chain. It stops signing the moment that another wallet takes over. */
export class EvmSigner {
  constructor(
    readonly provider: EvmProvider,
    readonly address: string,
    /** Gives the private key while the wallet may sign, and throws from then on. */
    private readonly unlock: () => string,
    /** Hears of every transaction that this signer has sent by itself. */
    private readonly onSent: (signed: SignedTransaction) => unknown = () => {},
  ) {}

  /** A signer of the same wallet that uses another endpoint. */
  connect = (provider: EvmProvider) => new EvmSigner(provider, this.address, this.unlock, this.onSent);

  async getBalance(): Promise<bigint> {
    const client = await this.provider.client();
    return client.getBalance({ address: this.address as Hex });
  }

  /** Without any margin. */
  async estimateGas(request: EvmRequest): Promise<bigint> {
    const [client, { callOf }] = await Promise.all([this.provider.client(), loadTools()]);
    return client.estimateGas(callOf(this.address, request));
  }

  /** A dry run. Throws what the chain would refuse. */
  async call(request: EvmRequest): Promise<Hex | undefined> {
    const [client, { callOf }] = await Promise.all([this.provider.client(), loadTools()]);
    return (await client.call(callOf(this.address, request))).data;
  }

  /** The gas limit, price and whole fee of a transaction, for the sheet that has it confirmed. */
  async quote(request: EvmRequest): Promise<Quote> {
    const { provider, address } = this;
    const [client, { quoteTransaction }, price, leastPrice] = await Promise.all([
      provider.client(),
      loadTools(),
      request.gasPrice ?? readGasPrice(provider),
      findLeastPrice(provider, address),
    ]);
    return quoteTransaction(client, provider.chainId, address, { ...request, gasPrice: largest(price, leastPrice) });
  }

  /** Throws a `Refusal` when the transaction would do more than the person has agreed to, and `FeeHasRisen` when it costs more. */
  async signTransaction(request: EvmRequest, agreement: Agreement): Promise<SignedTransaction> {
    const { provider, address } = this;
    if (!compareChecksumAddress(agreement.from, address)) throw new Refusal("Another account was shown");
    const [client, { signTransaction }] = await Promise.all([provider.client(), loadTools()]);
    const [price, { nonce, leastPrice }] = await Promise.all([
      request.gasPrice ?? readGasPrice(provider),
      request.nonce === undefined ? suggestNonce(provider, address) : { nonce: request.nonce, leastPrice: 0n },
    ]);
    const order = { ...request, gasPrice: largest(price, leastPrice), nonce };
    return signTransaction(client, provider.chainId, order, { ...agreement, from: address }, this.signDigest);
  }

  /**
   * Signs and sends, for whoever asked: approvals, swaps, dapps. The signed bytes are in storage before they leave, and hold
   * their place in the account's history until the chain has decided; the next start goes on with them. Throws when it was
   * surely not sent. Any other answer of the node, or none, leaves it open: `IAppWallet.waitFor` tells how it ends.
   *
   * `send` is for payments, which have a record and notes of their own, and for whoever adds notes to `submit`.
   */
  sendTransaction(
    request: EvmRequest,
    agreement: Agreement,
    send: (signed: SignedTransaction) => Promise<unknown> = (signed) => this.submit(signed),
  ): Promise<SignedTransaction> {
    // Two payments would claim the same place in the account's history.
    return enqueue(`${this.provider.chainId} ${this.address}`, async () => {
      const signed = await this.signTransaction(request, agreement);
      await send(signed);
      return signed;
    });
  }

  /** Sends what is signed. The notes `beside` are written in the same instant, and go when the chain refuses it. */
  async submit(signed: SignedTransaction, ...beside: Note[]) {
    const { url, isProtected } = this.provider;
    await journal.add<Note>(sentNoteOf(signed, isProtected ? url : undefined), ...beside);
    try {
      await broadcast(this.provider, signed);
    } catch (error) {
      if (error instanceof Refusal) {
        await journal.remove(...beside);
        throw error;
      }
    }
    this.onSent(signed);
  }

  signMessage = (message: string | Uint8Array): Hex => signPersonalMessage(message, this.unlock());

  /** Whoever has signed a personal message. */
  recover = recoverSigner;

  /** A structured message (EIP-712), given as JSON text. */
  async signTypedData(typed: string): Promise<Hex> {
    const { hashTypedText } = await loadTools();
    return this.signDigest(hashTypedText(typed));
  }

  /** 32 bytes as they are. Whoever asks for this must know what they stand for. */
  signDigest = (digest: Hex): Hex => signDigest(hex.decode(digest.slice(2)), this.unlock());
}
