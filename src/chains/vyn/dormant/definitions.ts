// Our client reads the chain's own metadata, which describes every type.

/** A type's name or expression, the fields of a struct, or the variants of an enumeration, in the order of their bytes. */
export type TypeDefinition = string | Record<string, string> | { _enum: Record<string, string | null> };

/** Whatever describes a JSON-RPC method. One with `pubsub` is a subscription. */
export type MethodDefinition = Record<string, unknown>;

/** What a pallet or crate of the chain defines: JSON-RPC methods by section, and types. */
export interface DefinitionSet {
  rpc: Record<string, Record<string, MethodDefinition>>;
  types: Record<string, TypeDefinition>;
}

const structOf = (type: string, ...fields: string[]) => Object.fromEntries(fields.map((field) => [field, type]));

const sessionKeys = {
  ...structOf("AccountId", "grandpa", "aura", "imOnline", "authorityDiscovery"),
  beefy: "[u8; 33]",
};

const nftAttributes = { attributes: "BTreeMap<Vec<u8>, Vec<u8>>" };

/** Names are spelled as the chain spells them, in snake case here and in camel case there. */
export const vynDefinitions = {
  norvaneCurrencies: { rpc: {}, types: { Amount: "i128" } },
  norvanePrimitives: {
    rpc: {},
    types: {
      CurrencyId: { _enum: { Token: "TokenSymbol", DexShare: "(DexShare, DexShare)" } },
      TokenSymbol: { _enum: { Native: null, Token: "TokenInfo" } },
      DexShare: { _enum: { Token: "TokenSymbol" } },
      TokenInfo: { id: "u32" },
      CurrencyIdOf: "CurrencyId",
      TradingPair: "(CurrencyId, CurrencyId)",
      ExchangeRate: "FixedU128",
      NorvanePrimitivesCurrencyCurrencyId: "CurrencyId",
      NorvanePrimitivesDexTradingPair: "TradingPair",
    },
  },
  norvaneTokens: {
    rpc: {},
    types: {
      AssetId: "u64",
      NorvaneTokensAssetIdentity: {
        additional: "Vec<(Data, Data)>",
        basic_information: "BasicInformation",
        social_profiles: "SocialProfile",
      },
      BasicInformation: structOf(
        "Data",
        "project_name",
        "official_project_website",
        "official_email_address",
        "logo_icon",
        "project_sector",
        "project_description",
      ),
      SocialProfile: structOf(
        "Data",
        "whitepaper",
        "medium",
        "github",
        "reddit",
        "telegram",
        "discord",
        "slack",
        "facebook",
        "linkedin",
        "twitter",
      ),
      NorvaneTokensAssetBalance: {
        free: "Balance",
        reserved: "Balance",
        is_frozen: "bool",
        sufficient: "bool",
        extra: "()",
      },
      NorvaneTokensApproval: { amount: "Balance", deposit: "Balance" },
      NorvaneTokensAssetDetails: {
        owner: "AccountId",
        issuer: "AccountId",
        admin: "AccountId",
        freezer: "AccountId",
        supply: "BalanceOf",
        deposit: "BalanceOf",
        minBalance: "BalanceOf",
        isSufficient: "bool",
        accounts: "u32",
        sufficients: "u32",
        approvals: "u32",
        isFrozen: "bool",
      },
      NorvaneTokensRegistration: { deposit: "BalanceOf", info: "NorvaneTokensAssetIdentity", isVerifiable: "bool" },
      NorvaneTokensAssetMetadata: {
        deposit: "BalanceOf",
        name: "Vec<u8>",
        symbol: "Vec<u8>",
        decimals: "u8",
        isFrozen: "bool",
      },
      NorvaneTokensDestroyWitness: structOf("Compact<u32>", "accounts", "sufficients", "approvals"),
    },
  },
  norvaneNft: {
    rpc: {},
    types: {
      NftClassData: nftAttributes,
      NftTokenData: nftAttributes,
      SupportNftClassInfo: { totalIssuance: "u64", owner: "AccountId", data: "NftClassData" },
      SupportNftTokenInfo: { metadata: "BoundedVec<u8, 1024>", owner: "AccountId", data: "NftTokenData" },
    },
  },
  veloraRuntime: {
    rpc: {},
    types: { VeloraRuntimeProxyType: "ProxyType", VeloraRuntimeOpaqueSessionKeys: sessionKeys },
  },
  dravinRuntime: {
    rpc: {},
    types: { DravinRuntimeProxyType: "ProxyType", DravinRuntimeOpaqueSessionKeys: sessionKeys },
  },
  oskelRuntime: {
    rpc: {},
    types: { OskelRuntimeProxyType: "ProxyType", OskelRuntimeOpaqueSessionKeys: sessionKeys },
  },
  norvaneCommon: {
    rpc: {},
    types: {
      BeefyPrimitivesCryptoPublic: "BeefyId",
      BeefyPrimitivesMmrBeefyNextAuthoritySet: "BeefyNextAuthoritySet",
    },
  },
  norvaneBridgeNativeTransfer: {
    rpc: {},
    types: {
      NorvaneBridgeNativeTransferOutboundTransferInfo: {
        from: "AccountId",
        to: "Vec<u8>",
        amount: "Balance",
        target_chain: "u16",
        service_fee: "Balance",
      },
    },
  },
  bscPrimitives: {
    rpc: {},
    types: {
      BscPrimitivesBscHeader: {
        parent_hash: "H256",
        uncle_hash: "H256",
        coinbase: "Address",
        state_root: "H256",
        transactions_root: "H256",
        receipts_root: "H256",
        log_bloom: "H2048",
        difficulty: "U256",
        number: "u64",
        gas_limit: "U256",
        gas_used: "U256",
        timestamp: "u64",
        extra_data: "Vec<u8>",
        mix_digest: "H256",
        nonce: "Vec<u8>",
      },
    },
  },
} satisfies Record<string, DefinitionSet>;

/** Types that some versions of a runtime define in another way. */
export interface VersionedTypes {
  /** The first and the last version; null where there is no limit. */
  minmax: [number | null, number | null];
  types: Record<string, TypeDefinition>;
}

/** By the runtime's name. Without an entry a runtime would have no types at all. */
export const versionedTypes: Record<"velora" | "dravin" | "oskel", VersionedTypes[]> = {
  velora: [{ minmax: [0, null], types: {} }],
  dravin: [{ minmax: [0, null], types: {} }],
  oskel: [{ minmax: [0, null], types: {} }],
};
