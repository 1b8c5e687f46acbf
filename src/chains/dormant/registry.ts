/*
 * Holds the providers of the chains and connects them to their settings as soon as the module is
 * loaded. Each EVM chain gets its own provider, kept in a map by chain id, while the other
 * families have one fixed instance each. EVM providers can reach each other's nodes through a
 * shared function, which their name searches use.
 */
import { ChainV2Config } from "~/chains/catalogue/dormant/providers";
import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { ChainIds } from "~/core/chainIds";
import { attempt } from "~/platform/attempt";
import { CardanoProvider } from "./cardano";
import { EVMProvider } from "./evm";
import { PolkadotProvider } from "./polkadot";
import { SolanaProvider } from "./solana";
import { SuiProvider } from "./sui";
import { TronProvider } from "./tron";

// Load this module by `import()`: it must not be bundled with the first screen.

/** One provider for each chain. They connect with the first question. */
export class NetworkProvider {
  readonly ethereumJsonRpcProviders = new Map<number, EVMProvider>();
  readonly solanaProvider = new SolanaProvider();
  readonly cardanoProvider = new CardanoProvider();
  readonly tronProvider = new TronProvider();
  readonly polakadotProvider = new PolkadotProvider();
  readonly suiProvider = new SuiProvider();

  initProviders({ evm, nonEvm }: { evm: ChainProviderConfig[]; nonEvm: ChainProviderConfig[] }) {
    for (const config of evm) this.setEthereumJsonRpcProvider(config);
    // Partial, since settings may name a chain without an entry here; the optional call below then
    // skips it.
    const families: Partial<Record<number, (config: ChainProviderConfig) => unknown>> = {
      [ChainIds.SOLANA]: this.setSolanaProvider,
      // This connect waits for the chain and can reject. Nothing here awaits it, so it runs
      // through `attempt`.
      [ChainIds.POLKADOT]: (config) => attempt(() => this.setPolkadotProvider(config)),
      [ChainIds.TRON]: this.setTronProvider,
      [ChainIds.CARDANO]: this.setCardanoProvider,
      [ChainIds.SUI]: this.setSuiProvider,
    };
    for (const config of nonEvm) families[config.chainId]?.(config);
  }

  /**
   * Built anew at each call, so it shows chains added later and nodes that a provider has switched
   * to. That is why providers get the function and not its result.
   */
  private nodes = () =>
    Object.fromEntries(Array.from(this.ethereumJsonRpcProviders, ([id, provider]) => [id, provider.getNode()]));

  setEthereumJsonRpcProvider(config: ChainProviderConfig) {
    const provider = new EVMProvider(this.nodes);
    provider.connect(config);
    // Setting a chain again replaces its entry; code that still holds the former provider keeps
    // using that one.
    this.ethereumJsonRpcProviders.set(config.chainId, provider);
  }

  /**
   * The setters are arrow fields because `initProviders` puts them in a table and calls them from
   * there; plain methods would lose `this`.
   */
  setSolanaProvider = (config: ChainProviderConfig) => this.solanaProvider.connect(config);
  setCardanoProvider = (config: ChainProviderConfig) => this.cardanoProvider.connect(config);
  setTronProvider = (config: ChainProviderConfig) => this.tronProvider.connect(config);
  setSuiProvider = (config: ChainProviderConfig) => this.suiProvider.connect(config);
  setPolkadotProvider = (config: ChainProviderConfig) => this.polakadotProvider.connect(config);

  /** Undefined for a chain that is not among the settings. */
  getEthereumProviderForChain = (chainId: number) => this.ethereumJsonRpcProviders.get(chainId);
  getSolanaProvider = () => this.solanaProvider;
  getCardanoProvider = () => this.cardanoProvider;
  getTronProvider = () => this.tronProvider;
  getPolkadotProvider = () => this.polakadotProvider;
  getSuiProvider = () => this.suiProvider;
}

class AppWalletController {
  readonly provider = new NetworkProvider();

  /** Does not wait for the chains. */
  setupProvider = async (config: typeof ChainV2Config) => this.provider.initProviders(config);
}

/** The one registry of the app. */
export const AppControllerV2 = new AppWalletController();
// Runs on import and is not awaited, so Polkadot may not be connected yet when the importing code
// goes on.
AppControllerV2.setupProvider(ChainV2Config);
