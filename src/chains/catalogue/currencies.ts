/*
 * Builds lookup tables from a chain's numeric id to its coin, its wrapped coin, the maker's token
 * and a gas price address. Small helpers turn rows of arguments into currency records, and
 * byChainId then keys those records by the chainId they carry. Everything is computed once, when
 * the module loads, so the build configuration must be ready by then. A chain without a row simply
 * has no entry.
 */
import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { buildConfig } from "~/platform/config";
import type { CurrencyInfo } from "./types";

/**
 * A lookup is typed as Entry even for an id that has no row, where it gives undefined at run time,
 * so callers should check the result. Readonly holds only at compile time.
 */
type ByChainId<Entry> = Readonly<Record<number, Entry>>;

/**
 * If two rows share a chainId, the later one silently replaces the earlier, so a table should have
 * one row per chain. The records are stored as they are, not copied.
 */
const byChainId = (coins: CurrencyInfo[]): ByChainId<CurrencyInfo> =>
  Object.fromEntries(coins.map((coin) => [coin.chainId, coin]));

/**
 * Name, symbol and address are all strings, so the compiler won't notice if two are swapped.
 * Decimals must be the chain's own: 1 DOT is 10^10 base units, 1 ADA is 10^6 and 1 ETH is 10^18.
 * The short address is not unique across chains, as "ETH" serves zkSync, Scroll and Linea among
 * others, so it needs the chainId beside it.
 */
const native = (
  chainId: number,
  name: string,
  symbol: string,
  address: string,
  decimals: number,
  logoURI: string,
): CurrencyInfo => ({ name, symbol, address, chainId, decimals, logoURI });

/** Each chain's own coin. Its address is a short name ("eth") that stands where a token has its contract. */
export const NATIVE_CURRENCY_BY_CHAIN_ID = byChainId([
  native(ChainId.ETH, "Ether", "ETH", "eth", 18, "crypto/eth.png"),
  native(ChainId.BSCMAINNET, "BNB", "BNB", "bnb", 18, "crypto/bnb.png"),
  native(ChainId.AVAXMAINNET, "Avalanche", "AVAX", "avax", 18, "crypto/avax.png"),
  native(ChainId.FANTOM, "Fantom", "FTM", "ftm", 18, "crypto/ftm.png"),
  native(ChainId.MATIC, "Matic", "MATIC", "matic", 18, "crypto/matic.png"),
  native(ChainId.BASE, "Ether", "ETH", "eth-abitrum", 18, "crypto/eth.png"),
  native(ChainId.ARBITRUM, "Ether", "ETH", "eth-abitrum", 18, "crypto/eth.png"),
  native(ChainId.CELO, "Celo", "CELO", "celo", 18, "crypto/eth.png"),
  native(ChainId.OPTIMISM, "Ether", "ETH", "eth-optimism", 18, "crypto/eth.png"),
  native(ChainId.VYC, "VYN Network", "VYN", "vyn", 18, buildConfig.VYN_TOKEN_LOGO_URL),
  native(ChainId.CRONOS, "Cronos", "CRO", "cro", 18, "crypto/cro.png"),
  native(NonEVMChainId.SOL, "Solana", "SOL", "sol", 9, "crypto/sol.png"),
  native(NonEVMChainId.ADA, "Cardano Shelly Mainnet", "ADA", "ada", 6, "crypto/ada.png"),
  native(NonEVMChainId.TRON, "Tron", "TRX", "trx", 6, "crypto/trx.png"),
  native(NonEVMChainId.DOT, "Polkadot", "DOT", "dot", 10, "crypto/dot.png"),
  native(ChainId.ROPSTEN, "Ether", "ETH", "eth-ropsten", 18, "crypto/eth.png"),
  native(ChainId.RINKEBY, "Ether", "ETH", "eth-rinkeby", 18, "crypto/eth.png"),
  native(ChainId.GORLI, "Ether", "ETH", "eth-gorli", 18, "crypto/eth.png"),
  native(ChainId.KOVAN, "Ether", "ETH", "eth-kovan", 18, "crypto/eth.png"),
  native(ChainId.BSCTESTNET, "BNB", "BNB", "bnb-test", 18, "crypto/bnb.png"),
  native(ChainId.ZETA_TESTNET, "aZETA", "aZETA", "aZETA", 18, "crypto/zeta.png"),
  native(ChainId.ZKSYNC, "zkSync", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.ZKSYNC_TESTNET, "zkSync", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.SCROLL, "Scroll", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.SCROLL_TESTNET, "Scroll", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.BLAST, "BLAST", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.LINEA, "Linea", "ETH", "ETH", 18, "crypto/eth.png"),
  native(ChainId.ATLETA_TESTNET, "ATLETA", "ETH", "ETH", 18, "crypto/eth.png"),
]);

/**
 * Takes the symbol before the name, the reverse of native, and the compiler can't catch a mix-up.
 * Decimals default to 18; the Solana row passes 9 to match SOL. Addresses are kept as written,
 * with no checksum step. Some repeat, as on Optimism and Base, so an address alone doesn't tell
 * the chain.
 */
const wrapped = (chainId: number, symbol: string, name: string, address: string, decimals = 18): CurrencyInfo => ({
  decimals,
  symbol,
  name,
  chainId,
  address,
});

/** The token that stands for a chain's coin in swaps. */
export const WRAPPED_NATIVE_BY_CHAIN_ID = byChainId([
  wrapped(ChainId.ETH, "WETH", "Wrapped Ether", "0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2"),
  wrapped(ChainId.ROPSTEN, "WETH", "Wrapped Ether", "0xc778417E063141139Fce010982780140Aa0cD5Ab"),
  wrapped(ChainId.RINKEBY, "WETH", "Wrapped Ether", "0xc778417E063141139Fce010982780140Aa0cD5Ab"),
  wrapped(ChainId.GORLI, "WETH", "Wrapped Ether", "0xB4FBF271143F4FBf7B91A5ded31805e42b2208d6"),
  wrapped(ChainId.CRONOS, "WCRO", "Wrapped CRO", "0x5C7F8A570d578ED84E63fdFA7b1eE72dEae1AE23"),
  wrapped(ChainId.KOVAN, "WETH", "Wrapped Ether", "0xd0A1E359811322d97991E03f863a0C30C2cF029C"),
  wrapped(ChainId.BSCMAINNET, "WBNB", "Wrapped BNB", "0xbb4CdB9CBd36B01bD1cBaEBF2De08d9173bc095c"),
  wrapped(ChainId.BSCTESTNET, "WBNB", "Wrapped BNB", "0xae13d989daC2f0dEbFf460aC112a837C89BAa7cd"),
  wrapped(ChainId.VELAS, "WVLX", "Wrapped VLX", "0xc579D1f3CF86749E05CD06f7ADe17856c2CE3126"),
  wrapped(ChainId.MATIC, "WMATIC", "Wrapped Matic", "0x0d500B1d8E8eF31E21C99d1Db9A6444d3ADf1270"),
  wrapped(ChainId.BTTC, "WBTT", "Wrapped BitTorrent", "0x8D193c6efa90BCFf940A98785d1Ce9D093d3DC8A"),
  wrapped(ChainId.FANTOM, "WFTM", "Wrapped Fantom", "0x21be370D5312f44cB42ce377BC9b8a0cEF1A4C83"),
  wrapped(ChainId.CRONOSTESTNET, "WCRO", "Wrapped CRO", "0x1A46dCaC1d91F1731574BEfAEDaC4E0392726e35"),
  wrapped(ChainId.ARBITRUM, "WETH", "Wrapped Ether", "0x82aF49447D8a07e3bd95BD0d56f35241523fBab1"),
  wrapped(ChainId.OASIS, "WROSE", "Wrapped ROSE", "0x21C718C22D52d0F3a789b752D4c2fD5908a8A733"),
  wrapped(ChainId.AVAXTESTNET, "WAVAX", "Wrapped AVAX", "0xd00ae08403B9bbb9124bB305C09058E32C39A48c"),
  wrapped(ChainId.AVAXMAINNET, "WAVAX", "Wrapped AVAX", "0xB31f66AA3C1e785363F0875A1B74E27b85FD66c7"),
  wrapped(ChainId.MUMBAI, "WMATIC", "Wrapped Matic", "0x19395624C030A11f58e820C3AeFb1f5960d9742a"),
  wrapped(ChainId.ARBITRUM_TESTNET, "WETH", "Wrapped Ether", "0xB47e6A5f8b33b3F17603C83a0535A9dcD7E32681"),
  wrapped(ChainId.AURORA, "WETH", "Wrapped ETH", "0xC9BdeEd33CD01541e1eeD10f90519d2C06Fe3feB"),
  wrapped(ChainId.OPTIMISM, "WETH", "Wrapped Ether", "0x4200000000000000000000000000000000000006"),
  wrapped(NonEVMChainId.SOL, "WSOL", "Wrapped SOL", "So11111111111111111111111111111111111111112", 9),
  wrapped(ChainId.BASE, "WETH", "Wrapped Ether", "0x4200000000000000000000000000000000000006"),
]);

/**
 * Returns a list of one record or none, so that spreading it below adds nothing when the build has
 * no contract for the chain. With only the BNB Smart Chain main network configured, the table has
 * one entry, and a lookup for the test network gives undefined. The check also keeps
 * getCheckSumAddress from being called without an address.
 */
const vynToken = (chainId: number, address: string): CurrencyInfo[] =>
  address
    ? [
        {
          name: "VYN Network",
          symbol: "VYN",
          address: getCheckSumAddress(address),
          chainId,
          decimals: 18,
          logoURI: buildConfig.VYN_TOKEN_LOGO_URL,
        },
      ]
    : [];

/** The maker's token, where this build knows its contract. */
export const VYN_TOKEN_BY_CHAIN_ID = byChainId([
  ...vynToken(ChainId.BSCMAINNET, buildConfig.VYN_TOKEN_BSC),
  ...vynToken(ChainId.BSCTESTNET, buildConfig.VYN_TOKEN_BSC_TESTNET),
]);

/**
 * Pairs a chain with its path segment at the gas price service. The MATIC row yields the
 * configured base followed by /polygon/v2/swap/gasPrice; the slash is added here, so the base
 * should not end in one.
 */
const gasPriceSlugs: [number, string][] = [
  [ChainId.MATIC, "polygon"],
  [ChainId.BSCMAINNET, "bsc"],
  [ChainId.ETH, "ethereum"],
  [ChainId.AVAXMAINNET, "avalanche"],
  [ChainId.FANTOM, "fantom"],
  [ChainId.CRONOS, "cronos"],
  [ChainId.BASE, "base"],
];

/** Where a chain's current gas prices are asked for; empty in a build without the service. */
export const gasPriceUri: ByChainId<string> = buildConfig.VIZEDOD_API
  ? Object.fromEntries(
      gasPriceSlugs.map(([chainId, slug]) => [chainId, `${buildConfig.VIZEDOD_API}/${slug}/v2/swap/gasPrice`]),
    )
  : {};
