import { act, event, view } from "./writeAbi";

/** The EIP-20 token interface. */
export const abiERC20 = [
  view("name", [], "string"),
  view("symbol", [], "string"),
  view("decimals", [], "uint8"),
  view("totalSupply", [], "uint256"),
  view("balanceOf", ["address owner"], "uint256"),
  view("allowance", ["address owner", "address spender"], "uint256"),
  act("transfer", ["address to", "uint256 amount"], "bool"),
  act("transferFrom", ["address from", "address to", "uint256 amount"], "bool"),
  act("approve", ["address spender", "uint256 amount"], "bool"),
  event("Transfer", "address indexed from", "address indexed to", "uint256 value"),
  event("Approval", "address indexed owner", "address indexed spender", "uint256 value"),
] as const;

/** The EIP-721 interface of single tokens. */
export const abiERC721 = [
  view("name", [], "string"),
  view("symbol", [], "string"),
  view("tokenURI", ["uint256 tokenId"], "string"),
  view("balanceOf", ["address owner"], "uint256"),
  view("ownerOf", ["uint256 tokenId"], "address"),
  view("supportsInterface", ["bytes4 interfaceId"], "bool"),
  act("safeTransferFrom", ["address from", "address to", "uint256 tokenId"]),
] as const;

/** The EIP-1155 interface of tokens in any quantity. */
export const abiERC1155 = [
  view("uri", ["uint256 id"], "string"),
  view("balanceOf", ["address account", "uint256 id"], "uint256"),
  view("supportsInterface", ["bytes4 interfaceId"], "bool"),
  act("safeTransferFrom", ["address from", "address to", "uint256 id", "uint256 amount", "bytes data"]),
] as const;
