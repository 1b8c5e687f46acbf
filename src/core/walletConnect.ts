// Links to dapps outside. One in the first version (EIP-1328) names a bridge and a key, one in the second a key alone: all of
// them share a relay.

interface WcUri {
  topic: string;
  version: number;
  /** The first version's server and key. */
  bridge?: string;
  key?: string;
  /** The second one's key and kind of relay. */
  symKey?: string;
  relay?: string;
}

/** The parts of a "wc:" link; what is not there is missing. */
export function parseWcUri(uri: string): WcUri {
  const [, topic = "", version, query] = /^\s*wc:(?:\/\/)?([^@?]*)@?(\d*)\??(.*?)\s*$/.exec(uri) ?? [];
  const values = new URLSearchParams(query);
  const valueAt = (name: string) => values.get(name) || undefined;
  return {
    topic,
    version: Number(version),
    bridge: valueAt("bridge"),
    key: valueAt("key"),
    symKey: valueAt("symKey"),
    relay: valueAt("relay-protocol"),
  };
}

export function isValidURIV1(uri: string): boolean {
  const { topic, version, bridge, key } = parseWcUri(uri);
  return Boolean(topic && bridge && key) && version === 1;
}

export function isValidURIV2(uri: string): boolean {
  const { topic, version, symKey, relay } = parseWcUri(uri);
  return Boolean(topic && symKey && relay) && version === 2;
}

/** The other values in a link to the app: parsing its query also splits the inner link's values off. */
export interface WcLinkParams {
  uri?: string;
  key?: string;
  symKey?: string;
  "relay-protocol"?: string;
}

type Formatted = { uri: string; version: 1 | 2 } | { uri: null; version: null };

/** Whole again, and in which version; undefined for a text that is no connection link. */
export function formatWcUri({ uri, params = {} }: { uri?: string; params?: WcLinkParams }): Formatted {
  const first = uri ?? `${params.uri ?? ""}&key=${params.key ?? ""}`;
  if (isValidURIV1(first)) return { uri: first, version: 1 };
  const plain = uri ?? `${params.uri ?? ""}&symKey=${params.symKey ?? ""}`;
  const second = plain.includes("relay-protocol")
    ? plain
    : `${plain}&relay-protocol=${params["relay-protocol"] ?? "irn"}`;
  return isValidURIV2(second) ? { uri: second, version: 2 } : { uri: null, version: null };
}
