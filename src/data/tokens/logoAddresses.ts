/*
 * Turns a token's address and chain into a link to a picture, without asking the network whether
 * the picture is there. Small builders make the links, and getter and fromList stack them: a
 * picture entered by hand comes first, then the logo of a published list where the chain uses one,
 * then a link made by the chain's rule. The getters map picks the stack for a chain.
 * getTokenLogoURL is the way in for a caller with a chain id and settles three cases before it
 * looks at that map; the exported functions for single chains skip those cases.
 */
import { ChainId } from "~/core/chainIds";
import { getCheckSumAddress, ZERO_ADDRESS } from "~/core/evmAddress";
import { ARBITRUM_TOKEN_LIST } from "./lists/arbitrum";
import { AVAX_MAINNET_TOKEN_LIST } from "./lists/avalanche";
import { BTTC_TOKEN_LIST } from "./lists/bttc";
import { FANTOM_MAINNET_TOKEN_LIST } from "./lists/fantom";
import { OASIS_TOKEN_LIST } from "./lists/oasis";
import { QUICKSWAP_TOKEN_LIST } from "./lists/polygon";
import { VELAS_TOKEN_LIST } from "./lists/velas";
import type { TokenList } from "./tokenList";

// Guesses the web address of a token's logo when none is known. Loaded on demand: see tokens/load.ts.

type Getter = (address: string) => string;

/**
 * The path starts with the owner and the repository, without a leading slash, since the slash is
 * already here. Upper and lower case count in these paths.
 */
const file = (path: string) => `https://raw.githubusercontent.com/${path}`;
/**
 * Takes the chain's folder first and gives back a rule for addresses, so the folder is fixed once
 * per chain. With "ethereum" and the WETH address the path ends in blockchains/ethereum/assets/,
 * that address and /logo.png. The address goes in as it came, with no check of its form.
 */
const asset =
  (chain: string): Getter =>
  (address) =>
    file(`trustwallet/assets/master/blockchains/${chain}/assets/${address}/logo.png`);
const ethereumAsset = asset("ethereum");
const smartChainAsset = asset("smartchain");
const polygonAsset = asset("polygon");
/**
 * The folders are laid out as in asset, but the owner is another one, and asset has its owner
 * built in.
 */
const arbitrumAsset: Getter = (address) =>
  file(`Uniswap/assets/master/blockchains/arbitrum/assets/${address}/logo.png`);
const avalancheBridge: Getter = (address) => file(`ava-labs/bridge-tokens/main/avalanche-tokens/${address}/logo.png`);
const pancakeSwap: Getter = (address) => `https://pancakeswap.finance/images/tokens/${address}.png`;
/**
 * Takes the name of a picture, not a token's address, so it serves single tokens and cannot be a
 * chain's rule for the others.
 */
const bscScan = (name: string) => `https://bscscan.com/token/images/${name}.png`;
const coinListing = (id: number) => `https://s2.coinmarketcap.com/static/img/coins/64x64/${id}.png`;

/**
 * One picture for KNC on all the chains of the table below, whatever the chain's own rule would
 * give.
 */
const KNC_IMAGE = file("dynamic-amm/dmm-interface/develop/src/assets/images/KNC.svg");
const KNCL_IMAGE = file("dynamic-amm/dmm-interface/develop/src/assets/images/KNCL.png");
const POLYGON_IMAGE = file("dynamic-amm/dmm-interface/main/src/assets/networks/polygon-network.png");
const AVALANCHE_IMAGE = file("dynamic-amm/dmm-interface/main/src/assets/networks/avax-network.png");

/**
 * A wrapped token lends its picture to the plain coin, which has no contract and so no address of
 * its own to look up. The mixed case matters because the text goes straight into a link.
 */
const WETH = "0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2";
const WBNB = "0xbb4CdB9CBd36B01bD1cBaEBF2De08d9173bc095c";

/** The KNC token on each chain. */
export const KNC: Readonly<Record<number, string | undefined>> = {
  [ChainId.ETH]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.RINKEBY]: "0x8B4DDF9F13f382aff76D262F6C8C50E6d7961b94",
  [ChainId.ROPSTEN]: "0x8B4DDF9F13f382aff76D262F6C8C50E6d7961b94",
  [ChainId.GORLI]: "0x8B4DDF9F13f382aff76D262F6C8C50E6d7961b94",
  [ChainId.KOVAN]: "0x8B4DDF9F13f382aff76D262F6C8C50E6d7961b94",
  [ChainId.MATIC]: "0x1C954E8fe737F99f68Fa1CCda3e51ebDB291948C",
  [ChainId.MUMBAI]: "0xFD1f9381Cb641Dc76Fe8087dbcf8ea84a2c77cbE",
  [ChainId.BSCTESTNET]: "0x51E8D106C646cA58Caf32A47812e95887C071a62",
  [ChainId.BSCMAINNET]: "0xfe56d5892BDffC7BF58f2E84BE1b2C32D21C308b",
  [ChainId.AVAXTESTNET]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.AVAXMAINNET]: "0x39fC9e94Caeacb435842FADeDeCB783589F50f5f",
  [ChainId.FANTOM]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.CRONOSTESTNET]: "0x868FC5cB3367C4A43c350b85D5001acaF58A857E",
  [ChainId.CRONOS]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.AURORA]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.ARBITRUM_TESTNET]: "0x7596961744096D12eFa3CfA58d1D30EDd82BD396",
  [ChainId.ARBITRUM]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.BTTC]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.VELAS]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
  [ChainId.OASIS]: "0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202",
};

/**
 * An undefined first address matches nothing, because undefined never equals a string. That lets
 * getTokenLogoURL pass KNC[chainId] for a chain without an entry. The second address must be a
 * string, or toLowerCase throws.
 */
const same = (a: string | undefined, b: string) => a?.toLowerCase() === b.toLowerCase();

/** Some tokens have a picture of their own; the others go by the chain's rule. */
function getter(pictures: Record<string, string>, others: Getter): Getter {
  // The keys are lowered once here and the address at each call, so the tables below may mix
  // spellings. If two keys differ only in case, the later one wins. The others get the address in
  // the spelling in which it came, since it becomes part of a path. Only a missing entry falls
  // through to them: an empty picture would be returned as it is.
  const known = new Map(Object.entries(pictures).map(([address, picture]) => [address.toLowerCase(), picture]));
  return (address) => known.get(address.toLowerCase()) ?? others(address);
}

/** What a list shows for a token; where it shows nothing, the chain's rule holds. */
const fromList =
  ({ tokens }: TokenList, others: Getter): Getter =>
  (address) =>
    tokens.find((token) => same(token.address, address))?.logoURI || others(address);

/**
 * Ends the search on chains that have no rule for links. The caller then gets an empty text and
 * can tell that there is no logo to load.
 */
const nothing: Getter = () => "";

/**
 * ZERO_ADDRESS stands for the chain's own coin, here and in the tables that follow, so ETH shows
 * the picture of WETH. The other rows are tokens whose picture lies on a different site from the
 * one the chain's rule uses. A token without a row, such as WETH itself, goes to ethereumAsset
 * with its own address.
 */
export const getEthereumMainnetTokenLogoURL = getter(
  {
    [ZERO_ADDRESS]: ethereumAsset(WETH),
    "0xd7DCd9B99787C619b4D57979521258D1A7267ad7": coinListing(11458),
    "0x656C00e1BcD96f256F224AD9112FF426Ef053733": coinListing(8985),
    "0x0C0F2b41F758d66bB8e694693B0f9e6FaE726499": coinListing(7848),
    "0x60ef10edff6d600cd91caeca04caed2a2e605fe5": coinListing(14315),
    "0x9F52c8ecbEe10e00D9faaAc5Ee9Ba0fF6550F511":
      "https://assets.coingecko.com/coins/images/21070/thumb/SipherToken.png?1638312272",
  },
  ethereumAsset,
);

/** A test token shows the picture of the token that it stands for. */
const MAINNET_ADDRESS_BY_TESTNET_ADDRESS: Readonly<Record<string, string | undefined>> = {
  "0x8b4ddf9f13f382aff76d262f6c8c50e6d7961b94": "0xdefa4e8a7bcba345f687a2f1456f5edd9ce97202",
  "0x7b2810576aa1cce68f2b118cef1f36467c648f92": "0xdd974d5c2e2928dea5f71b9825b8b646686bd200",
  "0x068b43f7f2f2c6a662c36e201144ae45f7a1c040": "0xa0b86991c6218b36c1d19d4a2e9eb0ce3606eb48",
  "0x65bd1f48f1dd07bb285a3715c588f75684128ace": "0xdac17f958d2ee523a2206206994597c13d831ec7",
  "0xad6d458402f60fd3bd25163575031acdce07538d": "0x6b175474e89094c44da98b954eedeac495271d0f",
  "0x3dff0dce5fc4b367ec91d31de3837cf3840c8284": "0x2260fac5e5542a773aa44fbcfedf7c193bc2c599",
  "0xa748593dd74e5d0bb38a3f2f5090a0f31370c574": "0xeb4c2781e4eba804ce9a9803c67d0893436bb27d",
  "0xb4f7332ed719eb4839f091eddb2a3ba309739521": "0x514910771af9ca656af840dff83e8264ecf986ca",
  "0xdb0040451f373949a4be60dcd7b6b8d6e42658b6": "0x0d8775f648430679a709e98d2b0cb6250d2887ef",
  "0x787e7339a52d7784a22146da7209c702e1e38511": "0xc00e94cb662c3520282e6f5717214004a7f26888",
  "0x5f4f41e067e8ccf0d1f9ee007223af4d72990cdc": "0x7fc66500c84a76ad7e9c93437bfc5ac33e2ddae9",
  "0xc778417e063141139fce010982780140aa0cd5ab": "0xc02aaa39b223fe8d0a0e5c4f27ead9083c756cc2",
};

/**
 * The address is lowered before the lookup because the table's keys are in lower case and a plain
 * object compares them exactly. A test token found there is swapped for its mainnet address, and
 * one that is not found keeps its own. The last row, for example, leads to the address of WETH.
 */
export const getRopstenTokenLogoURL = getter({ "0x7b2810576aa1cce68f2b118cef1f36467c648f92": KNCL_IMAGE }, (address) =>
  ethereumAsset(MAINNET_ADDRESS_BY_TESTNET_ADDRESS[address.toLowerCase()] ?? address),
);

/**
 * Three layers answer in turn: this table, the logoURI in the QuickSwap list, then ethereumAsset
 * with the address as given. Rows with ethereumAsset name the token's address on Ethereum, because
 * the picture is looked up in that chain's folder. The thirteen addresses at the end use the
 * Polygon folder under their own address; getCheckSumAddress fixes the spelling in the path, while
 * the keys may stay as they are since getter lowers them.
 */
export const getMaticTokenLogoURL = getter(
  {
    [ZERO_ADDRESS]: POLYGON_IMAGE,
    "0x0d500b1d8e8ef31e21c99d1db9a6444d3adf1270": POLYGON_IMAGE,
    "0x1c954e8fe737f99f68fa1ccda3e51ebdb291948c": ethereumAsset("0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202"),
    "0x8f3cf7ad23cd3cadbd9735aff958023239c6a063": ethereumAsset("0x6B175474E89094C44Da98b954EedeAC495271d0F"),
    "0xc2132d05d31c914a87c6611c10748aeb04b58e8f": ethereumAsset("0xdAC17F958D2ee523a2206206994597C13D831ec7"),
    "0x2791bca1f2de4661ed88a30c99a7a9449aa84174": ethereumAsset("0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48"),
    "0xb33eaad8d922b1083446dc23f610c2567fb5180f": ethereumAsset("0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984"),
    "0x1bfd67037b42cf73acf2047067bd4f2c47d9bfd6": ethereumAsset("0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599"),
    "0x53e0bca35ec356bd5dddfebbd1fc0fd03fabad39": ethereumAsset("0x514910771AF9Ca656af840dff83E8264EcF986CA"),
    "0x71b821aa52a49f32eed535fca6eb5aa130085978": ethereumAsset("0xB6eD7644C69416d67B522e20bC294A9a9B405B31"),
    "0xa1c57f48f0deb89f569dfbe6e2b7f46d33606fd4": ethereumAsset("0x0F5D2fB29fb7d3CFeE444a200298f468908cC942"),
    "0x8505b9d2254a7ae468c0e9dd10ccea3a837aef5c": ethereumAsset("0xc00e94Cb662C3520282E6f5717214004A7f26888"),
    "0x313d009888329c9d1cf4f75ca3f32566335bd604": ethereumAsset("0x80fB784B7eD66730e8b1DBd9820aFD29931aab03"),
    "0xda537104d6a5edd53c6fbba9a898708e465260b6": ethereumAsset("0x0bc529c00C6401aEF6D220BE8C6Ea1667F6Ad93e"),
    "0x7ceb23fd6bc0add59e62ac25578270cff1b9f619": ethereumAsset("0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2"),
    "0xFdc26CDA2d2440d0E83CD1DeE8E8bE48405806DC": ethereumAsset("0xb683D83a532e2Cb7DFa5275eED3698436371cc9f"),
    "0x0b3F868E0BE5597D5DB7fEB59E1CADBb0fdDa50a": ethereumAsset("0x6B3595068778DD592e39A122f4f5a5cF09C90fE2"),
    "0xf28164A485B0B2C90639E47b0f377b4a438a16B1":
      "https://raw.githubusercontent.com/sameepsi/quickswap-interface/master/public/favicon.jpeg",
    ...Object.fromEntries(
      [
        "0xdb3b3b147a030f032633f6c4bebf9a2fb5a882b5",
        "0x4ebde54ba404be158262ede801744b92b9878c61",
        "0xa1c09c8f4f5d03fcc27b456475d53d988e98d7c5",
        "0xfc39742fe9420a7af23757fc7e78d1c3ae4a9474",
        "0x9f5755d47fb80100e7ee65bf7e136fca85dd9334",
        "0x3Dc7B06dD0B1f08ef9AcBbD2564f8605b4868EEA",
        "0x3A3e7650f8B9f667dA98F236010fBf44Ee4B2975",
        "0xfAdE2934b8E7685070149034384fB7863860D86e",
        "0xbD1463F02f61676d53fd183C2B19282BFF93D099",
        "0xc1c93D475dc82Fe72DBC7074d55f5a734F8cEEAE",
        "0x4e3Decbb3645551B8A19f0eA1678079FCB33fB4c",
        "0x767058F11800FBA6A682E73A6e79ec5eB74Fac8c",
        "0xcC1B9517460D8aE86fe576f614d091fCa65a28Fc",
      ].map((address) => [address, polygonAsset(getCheckSumAddress(address))]),
    ),
  },
  fromList(QUICKSWAP_TOKEN_LIST, ethereumAsset),
);

/**
 * Test tokens have addresses of their own, so each row borrows a picture filed under another
 * address in the Polygon folder. A token without a row is looked up in the same folder under the
 * address given.
 */
export const getMumbaiTokenLogoURL = getter(
  {
    "0x9c3c9283d3e44854697cd22d3faa240cfb032889": polygonAsset("0x7D1AfA7B718fb893dB30A3aBc0Cfc608AaCfeBB0"),
    "0xfd1f9381cb641dc76fe8087dbcf8ea84a2c77cbe": polygonAsset("0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202"),
    "0x19395624c030a11f58e820c3aefb1f5960d9742a": polygonAsset("0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2"),
    "0x2cec76b26a8d96bf3072d34a01bb3a4ede7c06be": polygonAsset("0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48"),
    "0x064b91bda6d178dfe03835de9450bfe78201c43f": polygonAsset("0xdAC17F958D2ee523a2206206994597C13D831ec7"),
    "0x5e2de02472ac02736b43054f095837725a5870ef": polygonAsset("0x6B175474E89094C44Da98b954EedeAC495271d0F"),
    "0x326c977e6efc84e512bb9c30f76e30c160ed06fb": polygonAsset("0x514910771AF9Ca656af840dff83E8264EcF986CA"),
  },
  polygonAsset,
);

/**
 * The rows draw on two sites, pancakeSwap for two of them and smartChainAsset for the rest. Both
 * get the address of the token whose picture is borrowed; the test token's address is only the
 * key.
 */
export const getBscTestnetTokenLogoURL = getter(
  {
    "0xae13d989dac2f0debff460ac112a837c89baa7cd": pancakeSwap(WBNB),
    "0xfd1f9381cb641dc76fe8087dbcf8ea84a2c77cbe": smartChainAsset("0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202"),
    "0x19395624c030a11f58e820c3aefb1f5960d9742a": pancakeSwap("0x2170Ed0880ac9A755fd29B2688956BD959F933F8"),
    "0xb448b701807e644f141a4e4a269ad2f567526505": smartChainAsset("0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48"),
    "0x3d8f2ada8e97e4ef19e4ccbf6ec1ca52900406aa": smartChainAsset("0xdAC17F958D2ee523a2206206994597C13D831ec7"),
    "0xbb843a2296f9aa49070eb2dcd482f23548238f65": smartChainAsset("0x6B175474E89094C44Da98b954EedeAC495271d0F"),
  },
  smartChainAsset,
);

/**
 * The KNC row counts only when this function is called directly, because getTokenLogoURL answers
 * KNC_IMAGE for that address before it gets here.
 */
export const getBscMainnetTokenLogoURL = getter(
  {
    [ZERO_ADDRESS]: smartChainAsset(WBNB),
    "0xfe56d5892bdffc7bf58f2e84be1b2c32d21c308b": ethereumAsset("0xdeFA4e8a7bcBA345F687a2f1456F5Edd9CE97202"),
    "0x633237c6fa30fae46cc5bb22014da30e50a718cc": bscScan("defiwarrior_32b"),
    "0xd6cce248263ea1e2b8cb765178c944fc16ed0727": bscScan("creator_32"),
    "0x339c72829ab7dd45c3c52f965e7abe358dd8761e":
      "https://assets.trustwalletapp.com/blockchains/smartchain/assets/0x339C72829AB7DD45C3C52f965E7ABe358dd8761E/logo.png",
    "0xe91a8D2c584Ca93C7405F15c22CdFE53C29896E3": bscScan("dextools_32"),
  },
  smartChainAsset,
);

export const getAvaxTestnetTokenLogoURL = getter(
  {
    "0xd00ae08403b9bbb9124bb305c09058e32c39a48c": AVALANCHE_IMAGE,
    "0x5973774202e8b0ad563a69d502bb0e670e7d00dd": ethereumAsset("0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48"),
    "0xbd1eeaf651aeb210106e1c1afb3bc41c388ee577": avalancheBridge("0xde3A24028580884448a5397872046a019649b084"),
    "0xe50c0f38a1890db49d64ac1c4a5b4fe2f02f819d": avalancheBridge("0xbA7dEebBFC5fA1100Fb055a87773e1E99Cd3507a"),
  },
  avalancheBridge,
);

/**
 * The coin and its wrapped token share one picture. A row here overrides the logoURI that the list
 * may give for the same token, and avalancheBridge is used last.
 */
export const getAvaxMainnetTokenLogoURL = getter(
  {
    [ZERO_ADDRESS]: AVALANCHE_IMAGE,
    "0xb31f66aa3c1e785363f0875a1b74e27b85fd66c7": AVALANCHE_IMAGE,
    "0xa7d7079b0fead91f3e65f86e8915cb59c1a4c664": ethereumAsset("0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48"),
    "0x49d5c2bdffac6ce2bfdb6640f4f80f226bc10bab": ethereumAsset(WETH),
    "0x961C8c0B1aaD0c0b10a51FeF6a867E3091BCef17":
      "https://assets.coingecko.com/coins/images/13480/thumb/DYP_Logo_Symbol-8.png?1655809066",
    "0x130966628846BFd36ff31a822705796e8cb8C18D": coinListing(162),
  },
  fromList(AVAX_MAINNET_TOKEN_LIST, avalancheBridge),
);

/**
 * This is the bare link rule. The Fantom list is put in front of it only in the getters map, so a
 * direct caller does not get the list's logos.
 */
export const getFantomTokenLogoURL: Getter = (address) => file(`sushiswap/logos/main/network/fantom/${address}.jpg`);

/**
 * The coin has no picture under ZERO_ADDRESS here, so it borrows that of a token address. Other
 * addresses go into the link unchanged.
 */
export const getCronosTokenLogoURL: Getter = (address) =>
  `https://vvs.finance/images/tokens/${address === ZERO_ADDRESS ? "0x5C7F8A570d578ED84E63fdFA7b1eE72dEae1AE23" : address}.svg`;

/**
 * Aurora has no general rule: a token outside these five rows gives an empty text, not a guessed
 * link.
 */
export const getAuroraTokenLogoURL = getter(
  {
    [ZERO_ADDRESS]: ethereumAsset(WETH),
    "0xC9BdeEd33CD01541e1eeD10f90519d2C06Fe3feB": ethereumAsset(WETH),
    "0xB12BFcA5A55806AaF64E99521918A4bf0fC40802": file("aurora-is-near/bridge-assets/master/tokens/usdc.svg"),
    "0x4988a896b1227218e4A686fdE5EabdcAbd91571f": file("aurora-is-near/bridge-assets/master/tokens/usdt.svg"),
    "0xe3520349F477A5F6EB06107066048508498A291b": file("aurora-is-near/bridge-assets/master/tokens/dai.svg"),
  },
  nothing,
);

/**
 * A chain that is missing here is not refused: getTokenLogoURL treats it like Ethereum. For Fantom
 * and Arbitrum the list goes before the link rule. For BTTC, Velas and Oasis the list is all there
 * is, and a token without a logo in it gives an empty text.
 */
const getters = new Map<number, Getter>([
  [ChainId.ETH, getEthereumMainnetTokenLogoURL],
  [ChainId.ROPSTEN, getRopstenTokenLogoURL],
  [ChainId.MATIC, getMaticTokenLogoURL],
  [ChainId.MUMBAI, getMumbaiTokenLogoURL],
  [ChainId.BSCTESTNET, getBscTestnetTokenLogoURL],
  [ChainId.BSCMAINNET, getBscMainnetTokenLogoURL],
  [ChainId.AVAXTESTNET, getAvaxTestnetTokenLogoURL],
  [ChainId.AVAXMAINNET, getAvaxMainnetTokenLogoURL],
  [ChainId.FANTOM, fromList(FANTOM_MAINNET_TOKEN_LIST, getFantomTokenLogoURL)],
  [ChainId.CRONOS, getCronosTokenLogoURL],
  [ChainId.AURORA, getAuroraTokenLogoURL],
  [ChainId.ARBITRUM, fromList(ARBITRUM_TOKEN_LIST, arbitrumAsset)],
  [ChainId.BTTC, fromList(BTTC_TOKEN_LIST, nothing)],
  [ChainId.VELAS, fromList(VELAS_TOKEN_LIST, nothing)],
  [ChainId.OASIS, fromList(OASIS_TOKEN_LIST, nothing)],
]);

/** A web address that may have the token's logo, or nothing. */
export function getTokenLogoURL(address: string, chainId: number) {
  // Stands before the chain's rule so that KNC looks the same wherever the table has its address.
  // On Polygon, for example, the chain's own function would have given the picture from the
  // Ethereum folder.
  if (same(KNC[chainId], address)) return KNC_IMAGE;
  // This address and the next one are compared without a look at chainId, so they give their
  // picture on whatever chain is asked for.
  if (same("0xdd974D5C2e2928deA5F71b9825b8b646686BD200", address)) return KNCL_IMAGE;
  if (same("0x2f2a2543b76a4166549f7aab2e75bef0aefc5b0f", address))
    return "https://assets.coingecko.com/coins/images/7598/thumb/wrapped_bitcoin_wbtc.png";
  // The link is not tested, so the caller has to cope with one that leads nowhere as well as with
  // an empty text.
  return (getters.get(chainId) ?? ethereumAsset)(address);
}
