/*
 * Gathers the chains, each described in its own module, into one list, and turns that list into
 * lookup tables. The list keeps the order written here. `byChainId` walks it, asks the caller's
 * function about each chain and stores what it finds under the chain's id; for two chains with the
 * same id the later one would win. A new chain needs both its import and its place in the list,
 * and the catalogue's test compares the list's length with the number of chain files.
 */
import type { Chain } from "./chain";
import { arbitrum } from "./chains/arbitrum";
import { arbitrumTestnet } from "./chains/arbitrumTestnet";
import { atletaTestnet } from "./chains/atletaTestnet";
import { aurora } from "./chains/aurora";
import { avalanche } from "./chains/avalanche";
import { avalancheTestnet } from "./chains/avalancheTestnet";
import { base } from "./chains/base";
import { blast } from "./chains/blast";
import { bnb } from "./chains/bnb";
import { bnbTestnet } from "./chains/bnbTestnet";
import { boba } from "./chains/boba";
import { bttc } from "./chains/bttc";
import { cardano } from "./chains/cardano";
import { celo } from "./chains/celo";
import { cronos } from "./chains/cronos";
import { cronosTestnet } from "./chains/cronosTestnet";
import { ethereum } from "./chains/ethereum";
import { fantom } from "./chains/fantom";
import { fuse } from "./chains/fuse";
import { gather } from "./chains/gather";
import { gnosis } from "./chains/gnosis";
import { goerli } from "./chains/goerli";
import { harmony } from "./chains/harmony";
import { kava } from "./chains/kava";
import { kovan } from "./chains/kovan";
import { linea } from "./chains/linea";
import { milkomeda } from "./chains/milkomeda";
import { moonbase } from "./chains/moonbase";
import { moonbeam } from "./chains/moonbeam";
import { moonriver } from "./chains/moonriver";
import { mumbai } from "./chains/mumbai";
import { oasis } from "./chains/oasis";
import { optimism } from "./chains/optimism";
import { optimismKovan } from "./chains/optimismKovan";
import { polkadot } from "./chains/polkadot";
import { polygon } from "./chains/polygon";
import { rinkeby } from "./chains/rinkeby";
import { ropsten } from "./chains/ropsten";
import { scroll } from "./chains/scroll";
import { scrollTestnet } from "./chains/scrollTestnet";
import { solana } from "./chains/solana";
import { tron } from "./chains/tron";
import { velas } from "./chains/velas";
import { vyn } from "./chains/vyn";
import { zetaTestnet } from "./chains/zetaTestnet";
import { zkSync } from "./chains/zkSync";
import { zkSyncTestnet } from "./chains/zkSyncTestnet";

/** Every chain that the app knows. */
export const chains: readonly Chain[] = [
  ethereum,
  bnb,
  polygon,
  fantom,
  avalanche,
  optimism,
  arbitrum,
  base,
  cronos,
  solana,
  cardano,
  tron,
  polkadot,
  zkSync,
  scroll,
  zetaTestnet,
  blast,
  linea,
  atletaTestnet,
  ropsten,
  goerli,
  rinkeby,
  bnbTestnet,
  vyn,
  zkSyncTestnet,
  scrollTestnet,
  mumbai,
  celo,
  kovan,
  velas,
  bttc,
  cronosTestnet,
  oasis,
  avalancheTestnet,
  arbitrumTestnet,
  aurora,
  optimismKovan,
  moonbase,
  kava,
  gnosis,
  fuse,
  boba,
  moonbeam,
  moonriver,
  milkomeda,
  gather,
  harmony,
];

/** A table by chain id of what `read` finds; chains that lack it are left out. */
export const byChainId = <Entry>(read: (chain: Chain) => Entry | undefined): Readonly<Record<number, Entry>> =>
  Object.fromEntries(
    chains.flatMap((chain) => {
      // Read once per chain, so the value that is checked is the one that is stored.
      const entry = read(chain);
      // Only undefined leaves a chain out; 0, false or an empty text stays as an entry. The pair
      // stands in a second array because `flatMap` removes one level: Cardano's [[-3, entry]] adds
      // the pair [-3, entry], while a bare pair would fall apart into two items.
      return entry === undefined ? [] : [[chain.id, entry]];
    }),
  );
