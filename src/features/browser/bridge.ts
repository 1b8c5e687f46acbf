import { PAGE_CHAIN_IDS } from "~/chains/catalogue/chainLists";
import type { Quote } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { timeoutPromise } from "~/core/async";
import { enqueue } from "~/core/enqueue";
import { limitConcurrency } from "~/core/limitConcurrency";
import { isWebAddress } from "~/core/web";
import { delayUntilInFront } from "~/services/waitForUnlock";
import { readState, staticDispatch } from "~/store/access";
import { addTrustedDappInject, updateChainId } from "~/store/browser/actions";
import { askAboutTokens } from "../dapps/amountText";
import { pageMethods } from "../dapps/confirmedMethods";
import {
  answeredError,
  type DappCall,
  errorFor,
  fault,
  JsonRpcErrors,
  paramsOf,
  type RpcError,
  textOf,
} from "../dapps/errors";
import { quoteRequest } from "../dapps/estimates";
import { ethereumPreTransaction, getRequestedAddress } from "../dapps/ethereum";
import { forecast } from "../dapps/forecast";
import { bytesOf } from "../dapps/readableText";
import { type Asker, type Facts, readRequest } from "../dapps/readRequest";
import { type DappTransaction, transactionOf } from "../dapps/transaction";
import { CallLimits } from "./callLimits";
import { askNode } from "./nodeQuestion";
import { type DappBridgeRequest, type DappBridgeResponse, type PageNews, readPageRequest } from "./pageMessages";
import { JS_POST_MESSAGE_TO_PROVIDER } from "./pageProvider";
import { type Page, type PendingDappRequest, RequestQueue } from "./requestQueue";

/** What the screen does for the bridge. */
export interface BrowserSide {
  /** Runs a script in the page that is shown, as long as that is at the given origin. */
  run(script: string, origin: string): void;
  /** What the page at this origin goes by, for the sheet. */
  introduce(origin: string): Pick<Asker, "name" | "icon">;
  /** A page has moved to another chain. */
  onChain(chainId: number): void;
}

type Asked = Omit<PendingDappRequest, "page" | "messageData">;

/** How long a refusal of the chain keeps a transaction off the screen. Good nodes need a tenth of it. */
const REFUSING_MS = 1000;
/** Limits a page's requests, since the wallet needs the same nodes. */
const MOST_READS = 6;
const tooMany: RpcError = { code: -32002, message: "Too many requests are waiting for an answer." };
const unauthorized: RpcError = { code: 4100, message: "The user has not connected this page." };
const unknownChain: RpcError = { code: 4902, message: "Unrecognized chain. The wallet does not have it." };

const TO_CONFIRM: readonly string[] = pageMethods;
/**
 * Methods that no node supports and this wallet does not either: `wallet_watchAsset`, `wallet_sendCalls`, `eth_subscribe`,
 * `eth_decrypt` and the like.
 */
const UNSERVED = /^(wallet_|eth_(un)?subscribe$|eth_signTypedData_|eth_decrypt$|eth_getEncryptionPublicKey$)/;

const accountNow = () => readState().wallet.info?.address ?? "";
const chainNow = () => readState().browser.chainIdInDapp;

/** Always hexadecimal, with or without "0x". */
const readChainId = (call: DappCall) => {
  const text = textOf((Object(paramsOf(call)[0]) as { chainId?: unknown }).chainId) ?? "";
  return /^(0x)?[\da-f]+$/i.test(text) ? Number.parseInt(text, 16) : null;
};

/** The wallet's end of the line to the page that the browser shows. Each call gets one answer, unless its page is gone. */
export class BackgroundBridge {
  readonly listProviderSupports = PAGE_CHAIN_IDS;
  readonly queue = new RequestQueue();
  private page?: Page;
  private limits = new CallLimits<DappBridgeRequest>();
  private limitReads = limitConcurrency(MOST_READS);

  constructor(
    private readonly walletController: IAppWallet,
    private readonly browser: BrowserSide,
  ) {}

  /** `from` comes from the web view, not from the page. False: the text is no call. */
  onMessage(text: string, from: string): boolean {
    const message = readPageRequest(text);
    // A frame without a place of its own could not be named on any sheet.
    if (!message || !isWebAddress(from)) return false;
    const { origin, hostname: host } = new URL(from);
    if (this.page?.name !== message.name || this.page.origin !== origin) {
      this.leavePage();
      this.page = { name: message.name, origin, host };
    }
    this.handle(this.page, message);
    return true;
  }

  /** The page is gone, or a frame in it has spoken: its open requests are refused. */
  leavePage = () => {
    this.limits.leavePage();
    this.page = undefined;
    this.refuseWaiting();
  };

  /** Another wallet is the main one now: requests for the earlier one are dropped. */
  changeAccount() {
    this.refuseWaiting();
    if (this.page) this.postMessage({ type: "update-accounts", data: this.accountsFor(this.page) });
  }

  /** The user has ended what was agreed with these hosts. */
  disconnect(hosts: string[]) {
    if (this.page && hosts.includes(this.page.host)) this.changeAccount();
  }

  private refuseWaiting() {
    for (const { page, messageData } of this.queue.clear()) this.reply(page, messageData, { isAllowed: false });
  }

  /** No other origin hears it, and after a reload nobody knows the call. */
  postMessage(message: DappBridgeResponse | PageNews, page = this.page) {
    if (page) this.browser.run(JS_POST_MESSAGE_TO_PROVIDER(JSON.stringify(message)), page.origin);
  }

  private reply(page: Page, message: DappBridgeRequest, answer: Partial<DappBridgeResponse>) {
    const { messageId } = message;
    this.limits.end(message);
    const frame = { messageId, jsonrpc: "2.0", type: "api-response", chainId: chainNow() } as const;
    this.postMessage({ ...frame, isAllowed: !answer.error, ...answer }, page);
  }

  /** By wallet. */
  private get connectedSites() {
    return readState().browser.trusted_dapp;
  }

  updateConnectedSites = (address: string, hostname: string) => staticDispatch(addTrustedDappInject(address, hostname));

  private accountsFor({ host }: Page): string[] {
    const account = accountNow();
    return this.connectedSites[account]?.includes(host) ? [account] : [];
  }

  private async handle(page: Page, message: DappBridgeRequest) {
    const call = message.payload ?? { method: "" };
    await this.orFail(page, message, async () => {
      if (this.limits.isTooOften(call.method)) this.reply(page, message, { error: tooMany });
      else if (message.type === "api-request") this.connect(page, message);
      else if (TO_CONFIRM.includes(call.method)) await this.askUser(page, message, call);
      else if (call.method === "wallet_switchEthereumChain") this.switchChain(page, message, call);
      else this.reply(page, message, await this.read(page, call));
    });
  }

  /** What fails is an answer, too. */
  private async orFail(page: Page, message: DappBridgeRequest, act: () => Promise<void>) {
    try {
      await act();
    } catch (error) {
      this.reply(page, message, { error: answeredError(error) ?? errorFor(error) });
    }
  }

  private connect(page: Page, message: DappBridgeRequest) {
    const data = this.accountsFor(page);
    if (message.permission !== "web3") this.reply(page, message, { error: JsonRpcErrors.InvalidRequest });
    else if (data.length) this.reply(page, message, { data, permission: "web3" });
    else if (this.admit(page, message))
      this.show(page, message, {
        facts: { ...this.contextOf(page), kind: "connect", permissions: [], transfers: [] },
        chainId: chainNow(),
      });
  }

  private contextOf = ({ host, origin }: Page) => ({
    asker: { ...this.browser.introduce(origin), host },
    account: accountNow(),
    chainId: chainNow(),
  });

  /** Counts a question for the user. False: too many wait already, and the page has been told. */
  private admit(page: Page, message: DappBridgeRequest) {
    const isAdmitted = this.limits.begin(message);
    if (!isAdmitted) this.reply(page, message, { error: tooMany });
    return isAdmitted;
  }

  private show(page: Page, messageData: DappBridgeRequest, request: Asked) {
    if (page === this.page) this.queue.add({ ...request, messageData, page });
    else this.reply(page, messageData, { isAllowed: false });
  }

  /** Puts a call before the user, with the account and on the chain of this moment. */
  private async askUser(page: Page, message: DappBridgeRequest, asked: DappCall) {
    // Otherwise any page could find out whose wallet this is, by naming accounts until one is not refused.
    if (!this.accountsFor(page).length) return this.reply(page, message, { error: unauthorized });
    const call = toSafeCall(asked);
    const context = this.contextOf(page);
    const { account, chainId } = context;
    const named = getRequestedAddress(call);
    if (named && named.toLowerCase() !== account.toLowerCase()) throw fault("AddressNotMatch");
    if (!this.admit(page, message)) return;
    const facts = readRequest(call, context);
    const isPaid = call.method.endsWith("Transaction");
    // One after the other: some pages ask for an approval and for the trade that needs it at once.
    await enqueue(`requests of ${page.origin}`, async () => {
      const begun = isPaid ? await this.beginForecast(call, facts) : await askAboutTokens(facts);
      // Meanwhile the user may have turned to another wallet, or disconnected the page.
      if (this.accountsFor(page).includes(account)) this.show(page, message, { call, facts, chainId, ...begun });
      else this.reply(page, message, { isAllowed: false });
    });
  }

  /** Throws what the chain refuses at once: pages rely on that answer. The sheet shows whatever is found out later. */
  private async beginForecast(call: DappCall, facts: Facts) {
    // What is on screen may change what this one does.
    if (this.queue.first()) return undefined;
    await delayUntilInFront();
    const quoting = quoteRequest(call, facts.chainId);
    const forecasting = forecast(call, facts, quoting);
    await timeoutPromise(quoting, REFUSING_MS);
    return { forecasting };
  }

  /** The user has declined. What is being carried out cannot be declined any more. */
  refuse(request: PendingDappRequest) {
    if (request !== this.queue.running()) this.finish(request, { isAllowed: false });
  }

  private finish(request: PendingDappRequest, answer: Partial<DappBridgeResponse>) {
    for (const { page, messageData } of this.queue.remove(request)) this.reply(page, messageData, answer);
  }

  /**
   * Carries out what the user approves, once, with the fee that was shown. Returns whether that went well; undefined: nothing
   * to report. `rejected` is agreed; the app calls `refuse`.
   */
  async onExecute(request: PendingDappRequest, rejected = false, quote?: Quote): Promise<boolean | undefined> {
    if (rejected) {
      this.refuse(request);
      return undefined;
    }
    const { page, call, facts, chainId } = request;
    if (!this.queue.start(request)) return undefined;
    const { account, permissions } = facts;
    let answer: Partial<DappBridgeResponse> = { data: [account], permission: "web3" };
    if (!call) this.updateConnectedSites(account, page.host);
    else {
      const { result, error } = await ethereumPreTransaction(call, chainId, { account, permissions, quote });
      // Without a result the user has declined a new fee.
      answer = error ? { error } : { data: result, isAllowed: result !== null };
    }
    this.finish(request, answer);
    return answer.isAllowed === false ? undefined : !answer.error;
  }

  private switchChain(page: Page, message: DappBridgeRequest, call: DappCall) {
    if (!paramsOf(call).length) throw fault("InternalError");
    const chainId = readChainId(call);
    const isAllowed = chainId !== null && this.listProviderSupports.includes(chainId);
    if (isAllowed && chainId !== chainNow()) this.moveTo(chainId);
    const { messageId } = message;
    this.postMessage({ messageId, type: "update-chain-id", data: chainId, isAllowed }, page);
  }

  private moveTo(chainId: number) {
    staticDispatch(updateChainId(chainId));
    this.browser.onChain(chainId);
  }

  /** Calls that need no confirmation. */
  private async read(page: Page, call: DappCall): Promise<Partial<DappBridgeResponse>> {
    const { method, params } = call;
    const [first, second] = paramsOf(call);
    const chainId = chainNow();
    // The provider asks for permissions by an "api-request"; a page that posts by itself may do so here.
    if (["eth_accounts", "wallet_requestPermissions"].includes(method)) return { data: this.accountsFor(page) };
    if (method === "eth_chainId") return { data: `0x${chainId.toString(16)}` };
    if (method === "net_version") return { data: String(chainId) };
    if (method === "wallet_addEthereumChain")
      return this.listProviderSupports.includes(readChainId(call) ?? 0) ? { data: null } : { error: unknownChain };
    if (UNSERVED.test(method)) return { error: { code: 4200, message: `The wallet does not serve ${method}.` } };
    if (method === "personal_ecRecover") {
      const { recoverSigner } = await import("~/keys/evmSignature");
      return { data: recoverSigner(bytesOf(textOf(first) ?? ""), textOf(second) ?? "") };
    }
    // A page's limit may be too low for the call, or more than the node allows.
    const { gas: _limit, ...asked } = Object(first) as DappTransaction;
    const sent = method === "eth_call" ? [asked, ...paramsOf(call).slice(1)] : params;
    // The page may be gone by now.
    return this.limitReads(async () =>
      page === this.page
        ? askNode(this.walletController, chainId, method, sent)
        : { error: JsonRpcErrors.InternalError },
    );
  }

  // Agreed names that nothing in the app calls

  /** Moves the page to another chain without its asking. */
  updateChainId(chainId: number) {
    this.moveTo(chainId);
    this.postMessage({ type: "update-chain-id", data: chainId });
  }
}

/**
 * A page's call as the wallet shows it and carries it out. A message is signed only with the prefix that keeps it from being
 * a transaction. For what it sends, the wallet finds out gas, price and nonce; what it only signs keeps those of the page.
 */
function toSafeCall(call: DappCall): DappCall {
  const [first, second] = paramsOf(call);
  if (call.method === "eth_sign") return { method: "personal_sign", params: [second, first] };
  if (call.method !== "eth_sendTransaction") return call;
  const { gas, gasLimit, gasPrice, nonce, ...transaction } = transactionOf(call);
  return { method: call.method, params: [transaction] };
}
