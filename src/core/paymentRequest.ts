/**
 * The address that a scanned text carries, or the text itself. The user wants to pay someone: a token payment request
 * names the token contract first, and money sent there is lost.
 */
export function parseAddressFromQR(text: string): string {
  const query = new URLSearchParams(text.split("?")[1]);
  if (text.includes("celo://wallet/pay")) return query.get("address") || text;
  if (!text.includes("ethereum:")) return text;
  if (/\/transfer\?/.test(text)) return query.get("address") || text;
  // Any other call of a contract, such as an approval, is no payment: the unchanged text will be refused.
  if (/^ethereum:[^?]*\//.test(text)) return text;
  return text.split(":")[1]?.split(/[@?]/)[0] || text;
}
