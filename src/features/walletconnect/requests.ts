import type { SignClientTypes } from "@walletconnect/types";
import { getSdkError } from "@walletconnect/utils";
import { NonEVMChainId } from "~/core/chainIds";
import type { DappCall } from "../dapps/errors";
import { answerCall, isAboutChains, readWantedChain } from "./answerCall";
import type { Client } from "./client";
import { readMetadata } from "./dappMetadata";
import { WalletConnectHelper } from "./names";
import { readAsker } from "./proposal";
import { pauseAfter } from "./wayBack";

export type SessionRequest = SignClientTypes.EventArguments["session_request"];
export type Answer = { result: unknown } | { error: ReturnType<typeof getSdkError> };

/** Names a request for ever: its number belongs to its session alone. */
export const keyOf = ({ topic, id }: Pick<SessionRequest, "topic" | "id">) => `${topic} ${id}`;

/** Solana's and Polkadot's dapps get their signatures wrapped. */
function wrap({ method, params }: DappCall, chainId: number, signature: string) {
  if (chainId !== NonEVMChainId.SOL && chainId !== NonEVMChainId.DOT) return signature;
  if (method !== "polkadot_signTransaction") return { signature };
  return { signature, payload: (params as Record<string, unknown>).transactionPayload };
}

/** Nothing to switch: each request names its own chain. */
function answerAboutChain(call: DappCall): Answer {
  if (readWantedChain(call) === undefined) return { error: getSdkError("UNSUPPORTED_CHAINS") };
  if (call.method === "wallet_switchEthereumChain") return { result: null };
  return { result: [{ chainId: (call.params as { chainId: string }[])[0]?.chainId }] };
}

/** The answer to a dapp, and how long the user stays here after it. */
export async function answerRequest(client: Client, event: SessionRequest): Promise<{ answer: Answer; pause: number }> {
  const { topic, params, verifyContext } = event;
  const call: DappCall = params.request;
  if (isAboutChains(call)) return { answer: answerAboutChain(call), pause: pauseAfter(call.method, {}) };

  const { chainId = Number.NaN } = WalletConnectHelper.parseNamespacedChain(params.chainId);
  const { peer, namespaces } = client.session.get(topic);
  const accounts = Object.values(namespaces)
    .flatMap((namespace) => namespace.accounts)
    .map(WalletConnectHelper.getAddressAndChainNamespacedFromNamespacedAddress)
    .filter(({ chain }) => chain === params.chainId)
    .map(({ address }) => address);
  const who = readAsker(readMetadata(peer.metadata), verifyContext.verified);
  const outcome = await answerCall({
    version: 2,
    session: topic,
    key: keyOf(event),
    ...who,
    call,
    chainId,
    accounts,
    // The protocol makes a request's number of its time, and three more digits.
    askedAt: event.id / 1000,
  });
  const { result } = outcome;
  const answer = result ? { result: wrap(call, chainId, result) } : { error: getSdkError("USER_REJECTED_METHODS") };
  return { answer, pause: pauseAfter(call.method, outcome) };
}
