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
import { askEverybody, useCollection } from "./useCollection";
import { askToken, useListedToken, useToken } from "./useToken";

/** An amount in a chain's coin, given in its smallest units. */
export function inCoins(units: string, chainId: number, places?: number) {
  const { symbol = "", decimals = 18 } = NATIVE_CURRENCY_BY_CHAIN_ID[chainId] ?? {};
  const amount = formatBigNumber(units, decimals);
  const text = places === undefined ? formatNumberic(amount) : formatNumbericWithDecimals(amount, places);
  const isTiny = text === "0" && units !== "0";
  return `${isTiny ? "< 0.000001" : text} ${symbol.toUpperCase()}`;
}

/** A token's name is its own claim, and may be a long story. */
export const symbolText = (symbol: string) => plainText(symbol).slice(0, 12).toUpperCase();

/** How long a sheet waits for the names of its tokens. */
const NAMING_MS = 1500;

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
    ]);
  });
  await timeoutPromise(Promise.allSettled(asking), NAMING_MS);
}

/** An amount of a token as text. Until its decimals are known, in its smallest units. */
function useAmount({ token, amount, id, idOrAmount }: TokenPart, chainId: number, isKnownNFT: boolean): string {
  const { t } = useTranslation();
  const known = useToken(chainId, id === undefined ? token : "");
  // Collectibles have no decimals.
  const isCoinLike = Number(useListedToken(chainId, token ?? "")?.decimal) > 0;
  const isAsked = idOrAmount !== undefined && !isCoinLike;
  const isCollection = useCollection(chainId, isAsked ? token : undefined);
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
  if (isAsked) {
    if (isCollection === undefined) return "…";
    // A collection of NFTs has no decimals. When there are some, one of the two answers is a lie.
    if (isCollection) return known ? `${numberText(idOrAmount)} · ${amountText()}` : numberText(idOrAmount);
  }
  return known === undefined && token !== undefined && amount !== "all" ? "…" : amountText();
}

/** An amount, and the name of the NFTs' collection where the wallet knows that. */
export function usePartTexts(part: TokenPart, chainId: number): [amount: string, collection?: string] {
  const collection = useSelector(({ nft }: RootState) => pieceOf(nft, chainId, part.token)?.collectionName);
  return [useAmount(part, chainId, collection !== undefined), collection?.slice(0, 24)];
}

/** Both in one line. */
export const usePartText = (part: TokenPart, chainId: number) =>
  usePartTexts(part, chainId).filter(Boolean).join(" · ");
