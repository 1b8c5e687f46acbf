import { hex } from "@scure/base";
import type { Hex } from "viem";
import { evmAddress } from "~/wallet/evm";
import { type EvmProvider, loadTools } from "./provider";
import { signDigest, signPersonalMessage } from "./signature";
import type { EvmRequest, SignedTransaction } from "./types";

export const isKeyOf = (privateKey: string, address: string) => evmAddress(privateKey) === address;

/** A personal message, for a wallet that is not connected. */
export const signMessageWith = signPersonalMessage;

const turns = new Map<string, Promise<unknown>>();

/** One after the other for each account and chain, or two payments would claim the same place in its history. */
function inTurn<T>(account: string, action: () => Promise<T>): Promise<T> {
  const turn = (turns.get(account) ?? Promise.resolve()).then(action);
  turns.set(
    account,
    turn.catch(() => {}),
  );
  return turn;
}

/** The connected wallet on one chain. It stops signing the moment that another wallet takes over. */
export class EvmSigner {
  constructor(
    readonly provider: EvmProvider,
    readonly address: string,
    /** Gives the private key while the wallet may sign, and throws from then on. */
    private readonly unlock: () => string,
  ) {}

  /** A signer of the same wallet that uses another endpoint. */
  connect = (provider: EvmProvider) => new EvmSigner(provider, this.address, this.unlock);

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

  async signTransaction(request: EvmRequest): Promise<SignedTransaction> {
    const [client, { signTransaction }] = await Promise.all([this.provider.client(), loadTools()]);
    return signTransaction(client, this.provider.chainId, this.address, request, this.signDigest);
  }

  /**
   * Signs, then sends. `onSigned` hears of the transaction before anybody else does, so that it can be kept. A failure
   * means that it was surely not sent.
   */
  sendTransaction(request: EvmRequest, onSigned?: (signed: SignedTransaction) => void): Promise<SignedTransaction> {
    return inTurn(`${this.provider.chainId} ${this.address}`, async () => {
      const signed = await this.signTransaction(request);
      const { broadcast } = await loadTools();
      onSigned?.(signed);
      await broadcast(await this.provider.client(), signed);
      return signed;
    });
  }

  signMessage = (message: string | Uint8Array): Hex => signPersonalMessage(message, this.unlock());

  /** A structured message (EIP-712), given as JSON text. */
  async signTypedData(typed: string): Promise<Hex> {
    const { hashTypedText } = await loadTools();
    return this.signDigest(hashTypedText(typed));
  }

  /** 32 bytes as they are. Whoever asks for this must know what they stand for. */
  signDigest = (digest: Hex): Hex => signDigest(hex.decode(digest.slice(2)), this.unlock());
}
