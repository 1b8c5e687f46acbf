/** Newest block when it is missing. */
const at = { name: "at", type: "BlockHash", isOptional: true };
const hash = { ...at, name: "hash" };

/** The JSON-RPC methods that we call, by section, with the types that the nodes' documentation gives. */
export const rpcMethods = {
  author: {
    submitExtrinsic: { params: [{ name: "extrinsic", type: "Extrinsic" }], type: "Hash" },
  },
  chain: {
    getBlock: { params: [hash], type: "SignedBlock" },
    getBlockHash: { params: [{ name: "blockNumber", type: "BlockNumber", isOptional: true }], type: "BlockHash" },
    getFinalizedHead: { params: [], type: "BlockHash" },
    getHeader: { params: [hash], type: "Header" },
  },
  state: {
    call: { params: [{ name: "method", type: "Text" }, { name: "data", type: "Bytes" }, at], type: "Bytes" },
    getMetadata: { params: [at], type: "Metadata" },
    getRuntimeVersion: { params: [at], type: "RuntimeVersion" },
    getStorage: { params: [{ name: "key", type: "StorageKey" }, at], type: "StorageData" },
  },
  system: {
    accountNextIndex: { params: [{ name: "accountId", type: "AccountId" }], type: "Index" },
    properties: { params: [], type: "ChainProperties" },
  },
};

type Sections = typeof rpcMethods;

/** As nodes know it: "chain_getBlock". */
export type RpcMethod = {
  [Section in keyof Sections]: `${Section}_${keyof Sections[Section] & string}`;
}[keyof Sections];
