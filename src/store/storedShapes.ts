/*
 * Describes what each persisted slice may look like when it is read back from storage. Shapes for
 * single records, such as a wallet, a chain or a transfer, come first and are then combined with
 * list and map shapes into one table keyed by slice. A shape is a function of the value found and
 * a callback that hears of losses; refetched passes a silent callback for data that services
 * deliver again. Several defaults are taken from the slices' initial states while this module
 * loads, so those modules have to be evaluated before it.
 */
import type { ChainBalance, CurrencyInfo, SmartContractRecord } from "~/chains/catalogue/types";
import { languageCodes } from "~/core/languages";
import {
  anything,
  figure,
  flag,
  insteadOf,
  like,
  listOf,
  looseRecord,
  mapOf,
  matching,
  number,
  oneOf,
  optional,
  or,
  record,
  type Shape,
  text,
  wholeListOf,
} from "~/core/shapes";
import { initAutoBetModel as autobet, DEFAULT_BOT_SETTING } from "./autobet/state";
import type { BrowserTab, Dapp } from "./browser/state";
import type { ChainWithBalance } from "./chain/actions";
import type { FeatureFlagRecord } from "./config/flags";
import { initialState as config, themes } from "./config/state";
import type { MarketTicker } from "./contract/actions";
import { type ExplorerEntry, initialState as transaction } from "./dormant/transaction/state";
import { type NFTRecord, initialState as nft } from "./nft/state";
import type { PERSISTED_SLICES } from "./persistedSlices";
import { initialState as reactive, type TrackedTransaction } from "./reactiveTransaction/state";
import { initialState as security } from "./security/state";
import type { TrustedApplication } from "./settingAccount/state";
import type { RootState } from "./types";
import type { VenderInfo } from "./vender/state";
import type { Contact, WalletInfo } from "./wallet/state";

/** What a user reads, or a service has written: no record is lost for it. */
const words = or(text, "");

/** A wallet is all there as long as its address is: the others are derived from its phrase again. */
export const walletShape = record<WalletInfo>(
  {
    address: matching(/^0x/),
    addressVYN: words,
    addressSolana: words,
    addressCardano: words,
    addressTron: words,
    addressPolkadot: words,
    name: words,
    doneSafeWordPharse: optional(flag),
    isBackupCloud: optional(flag),
    dayLock: optional(number),
    timeEnableShowKey: optional(number),
  },
  "address",
);

/**
 * A contact is of no use without its id and address, while a name that cannot be read becomes
 * empty.
 */
const contact = record<Contact>({ id: text, name: words, address: text }, "id", "address");

/**
 * The balance is the essential part; the symbol and ids may be empty. It is text because a
 * JavaScript number holds whole numbers exactly only up to 9007199254740991.
 */
const chainBalance = record<ChainBalance>(
  { balance: text, symbol: words, chainId: number, coin_id: words, token_id: words },
  "balance",
);

/**
 * The rpcUrl is essential because the account settings name a hidden chain by it. The cast on type
 * only satisfies the compiler: nothing at run time compares the text with the union's members.
 */
const chain = record<ChainWithBalance>(
  {
    name: text,
    rpcUrl: text,
    chainId: number,
    symbol: text,
    coin_type: text,
    token_type: text,
    explorerUrl: text,
    contracts: anything,
    protocol: text,
    type: text as Shape<ChainWithBalance["type"]>,
    balance: optional(chainBalance),
  },
  "rpcUrl",
  "chainId",
  "symbol",
  "coin_type",
);

/**
 * Readers must cope with a token that has no balance, price or decimal, as these are optional. The
 * price is declared as a string but checked as a figure; the cast joins the two types and converts
 * nothing.
 */
const token = record<SmartContractRecord>({
  id: text,
  address: text,
  addressGetPrice: optional(text),
  symbol: text,
  name: words,
  balance: optional(text),
  description: words,
  url: words,
  price: optional(figure as Shape<string>),
  chainId: number,
  decimal: optional(number),
  logo: optional(text),
  coin_id: optional(text),
  token_id: optional(text),
});

/**
 * A missing change_24h stays missing, which is not the same as a change of 0.
 */
const ticker = record<MarketTicker>({ id: words, price: figure, change_24h: optional(figure) });

const flags = record<FeatureFlagRecord>({ m: flag, s: flag, d: flag, p: flag, key: text });

/**
 * One side of a swap pair. The chainId is essential beside the address, since the same address can
 * exist on several EVM chains. The decimals scale amounts: with 6 of them, 1.5 is 1500000 in the
 * smallest unit.
 */
const currency = record<CurrencyInfo>(
  { name: words, symbol: text, address: text, chainId: number, decimals: number, logoURI: optional(text) },
  "symbol",
  "address",
  "chainId",
);

/**
 * An unreadable fee becomes "0", the hashes an empty list and the times 0, which sorts such a
 * transfer as the oldest. The value and status get no such default, because an invented one would
 * misstate what happened. The network accepts undefined, so a transfer stored without one still
 * fits.
 */
export const transferShape = record<TrackedTransaction>(
  {
    id: text,
    from: words,
    to: words,
    value: text,
    fee: or(text, "0"),
    hashes: or(listOf(text), []),
    createdTime: or(number, 0),
    blockTime: or(number, 0),
    chainId: number,
    network: oneOf("mainet", "testnet", undefined),
    status: oneOf("pending", "successful", "failed"),
    // Without it a token's transfer would be one of the chain's own coin.
    contractInfo: record({ address: text, symbol: words, name: optional(text), decimals: optional(number) }, "address"),
    signedTransaction: text,
    extraInfo: optional(record({ method: text, args: anything }, "method")),
  },
  "id",
);

/**
 * Serves the details of both coin and token transactions. If extraInfo is there, it has to name
 * its method.
 */
const explorerEntry = record<ExplorerEntry>(
  { hash: text, gasFee: words, extraInfo: optional(record({ method: text, args: anything }, "method")) },
  "hash",
);

/**
 * Typed after one fiat entry, but used for the crypto list as well.
 */
const venderCurrency = record<VenderInfo["fiat"][number]>({ code: text, type: words }, "code");

/**
 * The metadata is essential, and within it the hostname, because trust is looked up by host. An
 * unreadable timestamp becomes 0, so the trust outlives the loss of its date.
 */
const application = record<TrustedApplication>(
  {
    metadata: record({ hostname: text, name: words, description: words, icons: or(listOf(text), []) }, "hostname"),
    accounts: listOf(text),
    trustedTimestamp: or(number, 0),
  },
  "metadata",
);

/**
 * Only the url lacks a fallback: a dapp can be listed with empty words, but not opened without its
 * address.
 */
const dapp = record<Dapp>({ name: words, logo: words, description: words, url: text, category: words });

/**
 * Bookmarks, history, the open tabs' details and the active tab share this shape, so a change here
 * touches all four.
 */
const tab = record<BrowserTab>(
  {
    id: text,
    url: text,
    date: or(number, 0),
    title: optional(text),
    icon: optional(text),
    previewImage: optional(text),
    name: optional(text),
    logo: optional(text),
    description: optional(text),
    category: optional(text),
  },
  "id",
  "url",
);

/**
 * An unreadable mediaType becomes "unknown", but the standard has no default, since it decides how
 * a token is moved: an ERC1155 transfer carries a quantity and an ERC721 transfer does not. The
 * quantity is text, as such counts can exceed what a number holds exactly.
 */
export const nftShape = record<NFTRecord>(
  {
    id: text,
    chainId: number,
    contractAddress: text,
    symbol: words,
    name: words,
    description: words,
    mediaUri: words,
    mediaType: or(oneOf("image", "video", "audio", "unknown"), "unknown"),
    metadataUri: words,
    collectionId: words,
    collectionContractAddress: words,
    collectionName: words,
    quantity: text,
    decimals: or(number, 0),
    tokenId: text,
    standard: oneOf("ERC721", "ERC1155", "SPL"),
  },
  "id",
  "chainId",
);

/** What services send again anyway: entries of it that cannot be read are no loss, and nobody hears of them. */
const refetched =
  <Value>(shape: Shape<Value>): Shape<Value> =>
  (found) =>
    shape(found, () => {});

/**
 * The same function under a second name, which tells the reader that a map's keys are wallets.
 */
const byWallet = mapOf;
/**
 * One shape for plain lists of strings. It also serves chainDisable, whose entries are rpcUrls.
 */
const ids = listOf(text);

/** What each stored slice has to look like. Every start reads it through here, so that no reader meets anything else. */
export const storedShapes: {
  /**
   * The mapped type ties this table to the list of persisted slices: a slice added there without a
   * shape here does not compile. Partial allows a result that lacks fields, so whoever uses it has
   * to fill the gaps from the defaults.
   */
  [Slice in (typeof PERSISTED_SLICES)[number]]: Shape<Partial<RootState[Slice]>>;
} = {
  security: like(security),
  auth: looseRecord({
    tokenVYNScan: refetched(mapOf(text)),
    r7qToken: refetched(mapOf(text)),
    isAirdroped: flag,
    isAppUnlocked: flag,
  }),
  config: looseRecord({
    firstUseApp: flag,
    language: oneOf(...languageCodes),
    theme: oneOf(...themes),
    network: oneOf("mainet", "testnet"),
    fcmToken: optional(text),
    unreadCountNotification: number,
    currency: or(text, config.currency),
    logCrypto: refetched(mapOf(text)),
    ac: refetched(mapOf(flags)),
    useThirdView: flag,
    avatar: optional(text),
  }),
  autobet: looseRecord({
    settingGame: like(autobet.settingGame),
    currentRound: like(autobet.currentRound),
    settingAuto: byWallet(
      record(
        {
          status: flag,
          numberBullTicket: or(number, DEFAULT_BOT_SETTING.numberBullTicket),
          numberBearTicket: or(number, DEFAULT_BOT_SETTING.numberBearTicket),
          autoClaim: flag,
        },
        "status",
      ),
    ),
    intro: flag,
    inScreen: flag,
    reward: byWallet(record({ rewardAmount: or(number, 0), numberTokenMinted: or(number, 0) })),
    chainIdAuto: number,
    error: flag,
    errorMessage: text,
    claimStatus: like(autobet.claimStatus),
    bettingStatus: like(autobet.bettingStatus),
    typeBot: oneOf("Pivora", "Pivora-VUZ"),
    playsFor: text,
    terms: like(autobet.terms),
  }),
  wallet: looseRecord({
    info: optional(walletShape),
    listWallet: listOf(walletShape),
    tmpWallet: optional(walletShape),
    // When it is unknown, a PIN is assumed: then the secure store is asked before a new one can be set.
    isSetupPincode: insteadOf(flag, true),
    contacts: listOf(contact),
  }),
  contract: looseRecord({
    smartContract: mapOf(token),
    newSmartContract: mapOf(token),
    price: refetched(mapOf(ticker)),
    priceCurrency: text,
    unpriced: listOf(text),
    whitelistContracts: listOf(token),
    balanceContract: mapOf(record({ balance: text }, "balance")),
  }),
  chain: looseRecord({
    // Where a single one was missing, it would pass for a new chain, which starts switched off.
    chains: wholeListOf(chain),
    balanceChains: mapOf(chainBalance),
    unreachable: listOf(number),
    seen: listOf(number),
  }),
  transaction: looseRecord({
    indexing: byWallet(mapOf(ids)),
    detailTransaction: mapOf(explorerEntry),
    detailTokenTransaction: mapOf(explorerEntry),
    stateQuery: like(transaction.stateQuery),
  }),
  reactiveTransaction: looseRecord({
    transactions: byWallet(mapOf(mapOf(transferShape))),
    transactionIds: byWallet(mapOf(ids)),
    pendingTransactionIds: byWallet(mapOf(ids)),
    stateQuery: like(reactive.stateQuery),
    askedList: optional(text),
  }),
  vender: looseRecord({
    default: text,
    info: refetched(mapOf(record({ id: text, fiat: listOf(venderCurrency), crypto: listOf(venderCurrency) }))),
  }),
  evmSwap: looseRecord({ recentSwapPair: optional(record({ from: currency, to: currency }, "from", "to")) }),
  settingAccount: looseRecord({
    chainDisable: byWallet(ids),
    tokens: byWallet(ids),
    tokenDisable: byWallet(ids),
    avatar: byWallet(text),
    trustedApplications: byWallet(mapOf(application)),
    transactionAuth: byWallet(flag),
  }),
  browser: looseRecord({
    dapps: refetched(listOf(dapp)),
    bookmarks: listOf(tab),
    history: listOf(tab),
    tabs: ids,
    detailTabs: mapOf(tab),
    activeTab: optional(tab),
    trusted_dapp: byWallet(ids),
    chainIdInDapp: number,
  }),
  nft: looseRecord({
    nftIds: byWallet(ids),
    hiddenNFTIds: byWallet(ids),
    nfts: mapOf(nftShape),
    stateQuery: like(nft.stateQuery),
  }),
};
