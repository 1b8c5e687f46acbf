import { useSelector } from "react-redux";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { TokenPart } from "~/chains/evm/tokenCallData";
import { formatDisplayLongText } from "~/core/addresses";
import { formatBigNumber, formatNumberic, formatNumbericWithDecimals } from "~/core/amounts";
import { timeoutPromise } from "~/core/async";
import { constructTokenId } from "~/core/ids";
import { plainText } from "~/core/plainText";
import { useTranslation } from "~/i18n";
import { readState } from "~/store/access";
import type { RootState } from "~/store/types";
import { pieceOf } from "./byWorth";
import type { Facts } from "./readRequest";
import { askCollectionName, askEverybody, useCollection, useCollectionName } from "./useCollection";
import { askToken, useListedToken, useToken } from "./useToken";

/** An amount in a chain's coin, given in its smallest units. */
export function inCoins(units: string, chainId: number, places?: number) {
  const { symbol = "", decimals = 18 } = NATIVE_CURRENCY_BY_CHAIN_ID[chainId] ?? {};
  const amount = formatBigNumber(units, decimals);
  const text = places === undefined ? formatNumberic(amount) : formatNumbericWithDecimals(amount, places);
  const isTiny = text === "0" && units !== "0";
  return `${isTiny ? "< 0.000001" : text} ${symbol.toUpperCase()}`;
}

/** A contract's name is its own claim, and may be a long story on many lines. */
const nameText = (name: string, longest: number) => plainText(name).replace(/\s+/g, " ").trim().slice(0, longest);
export const symbolText = (symbol: string) => nameText(symbol, 12).toUpperCase();

/** How long a sheet waits for the names of its tokens. */
const NAMING_MS = 1500;
/** The same for collections of NFTs: no amount depends on their names. */
const COLLECTION_MS = 500;

/**
 * Asks beforehand for what `usePartText` has to know of tokens that the app does not list: a sheet that is on screen should not
 * change any more.
 */
export async function askAboutTokens({ chainId, ...facts }: Facts) {
  const { transfers, permissions, offers = [], found } = facts;
  const offered = offers.flatMap(({ given, returned }) => [...given, ...returned]);
  const parts = [...transfers, ...permissions, ...offered, ...(found?.losses ?? []), ...(found?.approvals ?? [])];
  const asking = parts.map(async ({ token, id, idOrAmount }: TokenPart) => {
    if (!token) return;
    const listed = readState().contract.smartContract[constructTokenId(chainId, token)];
    if (Number(listed?.decimal) > 0) return;
    await Promise.all([
      !listed && id === undefined && askToken(chainId, token),
      idOrAmount !== undefined && askEverybody(chainId, token),
      (id ?? idOrAmount) !== undefined && timeoutPromise(askCollectionName(chainId, token), COLLECTION_MS),
    ]);
  });
  await timeoutPromise(Promise.allSettled(asking), NAMING_MS);
}

/** Whether the number in an ambiguous call names an NFT; undefined until that is known. */
function useIsNumber({ token = "", idOrAmount }: TokenPart, chainId: number): boolean | undefined {
  // Collectibles have no decimals.
  const isCoinLike = Number(useListedToken(chainId, token)?.decimal) > 0;
  const isAsked = idOrAmount !== undefined && !isCoinLike;
  const isCollection = useCollection(chainId, isAsked ? token : undefined);
  return isAsked ? isCollection : false;
}

/** An amount of a token as text. Until its decimals are known, in its smallest units. */
function useAmount(part: TokenPart, chainId: number, isNumber: boolean | undefined, isKnownNFT: boolean): string {
  const { token, amount, id, idOrAmount = "" } = part;
  const { t } = useTranslation();
  const known = useToken(chainId, id === undefined ? token : "");
  const numberText = (number: string) => t("dappRequest.number", { id: formatDisplayLongText(number, 9) });
  if (amount === "all" && (id || isKnownNFT)) return t("dappRequest.allPieces");
  if (id !== undefined) {
    const pieces = id === "any" ? t("dappRequest.anyPiece") : numberText(id);
    return amount === "1" ? pieces : `${formatNumberic(amount)} × ${pieces}`;
  }

  const symbol = known ? symbolText(known.symbol) : "";
  const amountText = () => {
    if (amount === "all") return `${t("revokeSmartContractScreen.unlimited")} ${symbol}`.trim();
    if (token === undefined) return inCoins(amount, chainId);
    // More decimals than this are only used to make an amount look small.
    const decimals = known && known.decimals <= 30 ? known.decimals : 0;
    return `${formatNumberic(formatBigNumber(amount, decimals))} ${symbol}`.trim();
  };
  if (isNumber === undefined) return "…";
  // A collection of NFTs has no decimals. When there are some, one of the two answers is a lie.
  if (isNumber) return known ? `${numberText(idOrAmount)} · ${amountText()}` : numberText(idOrAmount);
  return known === undefined && token !== undefined && amount !== "all" ? "…" : amountText();
}

/** An amount, and the name of the NFTs' collection: as the wallet has it, or else as its contract does. */
export function usePartTexts(part: TokenPart, chainId: number): [amount: string, collection?: string] {
  const own = useSelector(({ nft }: RootState) => pieceOf(nft, chainId, part.token)?.collectionName);
  const isNumber = useIsNumber(part, chainId);
  const isUnknown = !own && (part.id !== undefined || isNumber);
  const collection = useCollectionName(chainId, isUnknown ? part.token : undefined) ?? own;
  return [useAmount(part, chainId, isNumber, own !== undefined), collection && nameText(collection, 24)];
}

/** Both in one line. */
export const usePartText = (part: TokenPart, chainId: number) =>
  usePartTexts(part, chainId).filter(Boolean).join(" · ");
