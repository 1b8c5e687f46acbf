// Our client reads the chain's own metadata, which describes every type.

import { rpcMethods } from "../../substrate/methods";
import {
  type DefinitionSet,
  type MethodDefinition,
  type TypeDefinition,
  versionedTypes,
  vynDefinitions,
} from "./definitions";

type Definitions = Record<string, DefinitionSet>;
type Types = Record<string, TypeDefinition>;

/** A method's definition with its names, as Substrate clients list it. */
type MethodEntry = MethodDefinition & { isSubscription: boolean; jsonrpc: string; method: string; section: string };
type MethodTable = Record<string, Record<string, MethodEntry>>;

const entryOf = (section: string, method: string, definition: MethodDefinition): MethodEntry => ({
  ...definition,
  isSubscription: Boolean(definition.pubsub),
  jsonrpc: `${section}_${method}`,
  method,
  section,
});

/** The types of all sets. Of two with the same name the later one remains. */
export const typesFromDefinitions = (definitions: Definitions, initial: Types = {}): Types =>
  Object.assign({}, initial, ...Object.values(definitions).map(({ types }) => types));

/** The methods of all sets, under the names of the sets. */
export function jsonrpcFromDefinitions(definitions: Definitions, initial: MethodTable = {}): MethodTable {
  const table = { ...initial };
  for (const [name, { rpc }] of Object.entries(definitions))
    for (const [section, methods] of Object.entries(rpc))
      for (const [method, definition] of Object.entries(methods))
        table[name] = { ...table[name], [method]: entryOf(section, method, definition) };
  return table;
}

const { bscPrimitives: _foreign, ...ownDefinitions } = vynDefinitions;

/** All but those of BNB Smart Chain. */
export const types = typesFromDefinitions(ownDefinitions);
/** Empty: the chain has no methods of its own. */
export const jsonrpc = jsonrpcFromDefinitions(ownDefinitions);

const standardDefinitions = Object.fromEntries(
  Object.entries(rpcMethods).map(([section, methods]) => [section, { rpc: { [section]: methods }, types: {} }]),
);

/** All methods of the chain's nodes that a wallet needs. */
export const chainJsonRpc = jsonrpcFromDefinitions(vynDefinitions, jsonrpcFromDefinitions(standardDefinitions));

const getBundleFromSpecName = (specName: keyof typeof versionedTypes) => ({
  alias: {},
  rpc: jsonrpc,
  types: versionedTypes[specName].map(({ minmax, types: own }) => ({ minmax, types: { ...types, ...own } })),
});

/** What differs between the chain's runtimes, by their names. */
export const typesBundle = {
  spec: {
    velora: getBundleFromSpecName("velora"),
    dravin: getBundleFromSpecName("dravin"),
    oskel: getBundleFromSpecName("oskel"),
  },
};

/** Options of a general Substrate client. */
interface ApiOptions {
  derives?: Record<string, unknown>;
  rpc?: Record<string, Record<string, MethodDefinition>>;
  types?: Types;
  [other: string]: unknown;
}

export const ZERO_OPTIONS = { derives: {}, rpc: {}, types: {} };

/** The caller's options, completed with the chain's. Where both have a section of methods, the caller's remains. */
export const getApiOptions = ({ derives, rpc, types: own, ...others }: ApiOptions = ZERO_OPTIONS) => ({
  derives: { ...derives },
  rpc: { ...chainJsonRpc, ...rpc },
  types: { ...own },
  typesBundle: { ...typesBundle },
  ...others,
});
