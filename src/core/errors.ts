// What the EVM client and our own races say when a node did not answer, or not properly.
const networkTexts = [
  "error: nonetwork",
  "error: bad response",
  "error: missing response",
  "http request failed",
  "took too long to respond",
];

/** What kind of failure an error tells of; it takes anything that was thrown. */
export function getTypeError(error?: unknown): { error_network: boolean; error_betting: boolean } {
  const { code, message } = Object(error) as { code?: unknown; message?: unknown };
  const text = String(error ?? "").toLowerCase();
  return {
    error_network: code === "NETWORK_ERROR" || code === "TIMEOUT" || networkTexts.some((part) => text.includes(part)),
    error_betting: String(message ?? "").includes("Pivora-BBE3"),
  };
}
