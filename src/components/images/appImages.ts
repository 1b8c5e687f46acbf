/*
 * Gathers the packed pictures into one object, so that components ask for them by name and not by
 * file path. Each import becomes a value of type `Picture`, and the groups in `AppImages` give it
 * the names used elsewhere, sometimes several for one picture. Two groups, `chain` and `crypto`,
 * are looked up with keys that come from outside. They pass through `known`, which copies the
 * entries onto an object without a prototype, so a key without an entry gives undefined instead of
 * an inherited member. The caller then has to choose a fallback, as `VYNImageBackground` does with
 * `crypto.default`.
 */
import chain from "~/assets/images/chain.png";
import cloud from "~/assets/images/cloud.png";
import coin from "~/assets/images/coin.png";
import congrat from "~/assets/images/congrat.png";
import ada from "~/assets/images/crypto/ada.png";
import arb from "~/assets/images/crypto/arb.png";
import avax from "~/assets/images/crypto/avax.png";
import base from "~/assets/images/crypto/base.png";
import bnb from "~/assets/images/crypto/bnb.png";
import btc from "~/assets/images/crypto/btc.png";
import cro from "~/assets/images/crypto/cro.png";
import dai from "~/assets/images/crypto/dai.png";
import dot from "~/assets/images/crypto/dot.png";
import eth from "~/assets/images/crypto/eth.png";
import ftm from "~/assets/images/crypto/ftm.png";
import matic from "~/assets/images/crypto/matic.png";
import op from "~/assets/images/crypto/op.png";
import scroll from "~/assets/images/crypto/scroll.png";
import sol from "~/assets/images/crypto/sol.png";
import theta from "~/assets/images/crypto/theta.png";
import trx from "~/assets/images/crypto/trx.png";
import usdc from "~/assets/images/crypto/usdc.png";
import usdt from "~/assets/images/crypto/usdt.png";
import vet from "~/assets/images/crypto/vet.png";
import vuz from "~/assets/images/crypto/vuz.png";
import vyn from "~/assets/images/crypto/vyn.png";
import wbtc from "~/assets/images/crypto/wbtc.png";
import xrp from "~/assets/images/crypto/xrp.png";
import xtz from "~/assets/images/crypto/xtz.png";
import zeta from "~/assets/images/crypto/zeta.png";
import zksync from "~/assets/images/crypto/zksync.png";
import ellipse from "~/assets/images/ellipse.png";
import errorPage from "~/assets/images/error-page.png";
import flagGb from "~/assets/images/flag-gb.png";
import flagVn from "~/assets/images/flag-vn.png";
import gallery from "~/assets/images/gallery.png";
import hand from "~/assets/images/hand.png";
import logo from "~/assets/images/logo.png";
import logoText from "~/assets/images/logo-text.png";
import man from "~/assets/images/man.png";
import noBackup from "~/assets/images/no-backup.png";
import noContact from "~/assets/images/no-contact.png";
import offline from "~/assets/images/offline.png";
import onboarding1 from "~/assets/images/onboarding-1.png";
import onboarding2 from "~/assets/images/onboarding-2.png";
import onboarding3 from "~/assets/images/onboarding-3.png";
import onboarding4 from "~/assets/images/onboarding-4.png";
import rewardBox from "~/assets/images/reward-box.png";
import spinnerIn from "~/assets/images/spinner-in.png";
import spinnerInPink from "~/assets/images/spinner-in-pink.png";
import spinnerOut from "~/assets/images/spinner-out.png";
import spinnerOutPink from "~/assets/images/spinner-out-pink.png";
import splash from "~/assets/images/splash.png";
import splashDark from "~/assets/images/splash-dark.png";
import start from "~/assets/images/start.png";
import about from "~/assets/images/symbols/about.png";
import appearance from "~/assets/images/symbols/appearance.png";
import auto from "~/assets/images/symbols/auto.png";
import back from "~/assets/images/symbols/back.png";
import bag from "~/assets/images/symbols/bag.png";
import bookmark from "~/assets/images/symbols/bookmark.png";
import configure from "~/assets/images/symbols/configure.png";
import contact from "~/assets/images/symbols/contact.png";
import currency from "~/assets/images/symbols/currency.png";
import down from "~/assets/images/symbols/down.png";
import gasStation from "~/assets/images/symbols/gas-station.png";
import home from "~/assets/images/symbols/home.png";
import language from "~/assets/images/symbols/language.png";
import next from "~/assets/images/symbols/next.png";
import notification from "~/assets/images/symbols/notification.png";
import preference from "~/assets/images/symbols/preference.png";
import receipt from "~/assets/images/symbols/receipt.png";
import reload from "~/assets/images/symbols/reload.png";
import search from "~/assets/images/symbols/search.png";
import send from "~/assets/images/symbols/send.png";
import shuffle from "~/assets/images/symbols/shuffle.png";
import swap from "~/assets/images/symbols/swap.png";
import switchSymbol from "~/assets/images/symbols/switch.png";
import tabBrowser from "~/assets/images/symbols/tab-browser.png";
import tabBrowserIdle from "~/assets/images/symbols/tab-browser-idle.png";
import tabCrosschain from "~/assets/images/symbols/tab-crosschain.png";
import tabCrosschainIdle from "~/assets/images/symbols/tab-crosschain-idle.png";
import tabSetting from "~/assets/images/symbols/tab-setting.png";
import tabSettingIdle from "~/assets/images/symbols/tab-setting-idle.png";
import tabWallet from "~/assets/images/symbols/tab-wallet.png";
import tabWalletIdle from "~/assets/images/symbols/tab-wallet-idle.png";
import tick from "~/assets/images/symbols/tick.png";
import tickSquare from "~/assets/images/symbols/tick-square.png";
import up from "~/assets/images/symbols/up.png";
import dappBlack from "~/assets/images/theme/dark_vaduz/dapp/dapp-black.png";
import dappWhite from "~/assets/images/theme/dark_vaduz/dapp/dapp-white.png";
import unknown from "~/assets/images/unknown.png";
import walletFailed from "~/assets/images/wallet-failed.png";
import webSearch from "~/assets/images/web-search.png";
import { ChainId, NonEVMChainId } from "~/core/chainIds";

/** A picture packed into the app, as image components take it. */
export type Picture = number;

/** A table asked for names from outside: it must not answer to "constructor" or "__proto__". */
const known = <T extends Record<string | number, Picture>>(pictures: T) =>
  Object.assign(Object.create(null), pictures) as T & Partial<Record<string | number, Picture>>;

/**
 * One object serves as both `bottomTab.dark` and `bottomTab.light`, so the tabs look the same in
 * both themes. A change made here reaches both, and giving one theme its own pictures takes a
 * second object, not an edit of this one. Each tab needs a pair of keys, ending in `_active` and
 * `_deactive`; a key put together at run time, such as a tab's name plus `_active`, finds its
 * picture only if that exact spelling is kept.
 */
const tabs = {
  setting_active: tabSetting,
  setting_deactive: tabSettingIdle,
  browser_active: tabBrowser,
  browser_deactive: tabBrowserIdle,
  wallet_active: tabWallet,
  wallet_deactive: tabWalletIdle,
  crosschain_active: tabCrosschain,
  crosschain_deactive: tabCrosschainIdle,
};

/**
 * In `chain` and `crypto`, `default` is an ordinary key: a miss gives undefined and does not fall
 * back to it. Keys of `crypto` match exactly and are lower case, so "eth" finds a picture and
 * "ETH" does not; the Tezos picture answers to "tezos", not "xtz". Keys of `chain` are numbers
 * that may be zero or negative: 0 gives `vyn` and -2 gives `sol`, so test the result for
 * undefined, not the id for truthiness. If two ids ever shared a number, the later entry would
 * win. The outer `default` is the coin, while both tables use the chain picture.
 */
export const AppImages = {
  onboarding: { first: onboarding1, second: onboarding2, third: onboarding3, fourth: onboarding4 },
  unknown,
  error_page: errorPage,
  offline,
  hand,
  no_contact: noContact,
  dappBackground3: dappWhite,
  initWalletFail: walletFailed,
  man,
  start,
  /** Both logos fill their square: the recovery phrase hides behind them, and so does the wallet in the app switcher. */
  splash,
  splash_dark: splashDark,
  gallery,
  duckduckgo: webSearch,
  congrat,
  logo_transparent: logo,
  icon: { back, shuffle, arrow_right: next, arrow_right_black: next, home, bookmark, reload, search },
  notification,
  reward_box: rewardBox,
  chain: known({
    [ChainId.ETH]: eth,
    [ChainId.RINKEBY]: eth,
    [ChainId.BSCMAINNET]: bnb,
    [ChainId.BSCTESTNET]: bnb,
    [ChainId.MATIC]: matic,
    [ChainId.MUMBAI]: matic,
    [ChainId.ARBITRUM]: arb,
    [ChainId.OPTIMISM]: op,
    [ChainId.CRONOS]: cro,
    [ChainId.AVAXMAINNET]: avax,
    [ChainId.FANTOM]: ftm,
    [ChainId.BASE]: base,
    [ChainId.ZETA_TESTNET]: zeta,
    [ChainId.ZKSYNC]: zksync,
    [ChainId.SCROLL]: scroll,
    [NonEVMChainId.SOL]: sol,
    [NonEVMChainId.ADA]: ada,
    [NonEVMChainId.VYC]: vyn,
    [NonEVMChainId.TRON]: trx,
    [NonEVMChainId.DOT]: dot,
    default: chain,
  }),
  crypto: known({
    btc,
    wbtc,
    btcb: btc,
    dai,
    vyn,
    eth,
    usdt,
    usdc,
    bnb,
    dot,
    matic,
    sol,
    ada,
    tezos: xtz,
    theta,
    vet,
    xrp,
    op,
    cro,
    avax,
    ftm,
    trx,
    vuz,
    azeta: zeta,
    default: chain,
  }),
  nobackup: noBackup,

  // Agreed names that nothing in the app draws. Tabs, settings and buttons have their icons from `AppIcon`.

  ellipse,
  background: dappWhite,
  dappBackground: dappWhite,
  dappBackground2: dappBlack,
  contactAvatar: coin,
  cloud,
  splash_text: logoText,
  light: { splash },
  dark: { splash: splashDark },
  send,
  receipt,
  default: coin,
  loading_spinner_in: spinnerIn,
  loading_spinner_out: spinnerOut,
  loading_spinner_in_pink: spinnerInPink,
  loading_spinner_out_pink: spinnerOutPink,
  bag,
  up,
  down,
  down_2: down,
  tick_success_square: tickSquare,
  tick_success: tick,
  swap,
  swap_2: swap,
  switch: switchSymbol,
  configure,
  usd_coin: usdc,
  gas_station: gasStation,
  country: { VN: flagVn, EN: flagGb },
  bottomTab: { dark: tabs, light: tabs },
  setting: { wallet: tabWallet, appearance, contact, aboutus: about, currency, language, preference },
  motion_photos_auto: auto,
};
