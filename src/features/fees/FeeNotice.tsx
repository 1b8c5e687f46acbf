import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { Notice } from "~/components/Notice";
import { readDecimal } from "~/core/amounts";
import { useTranslation } from "~/i18n";
import { serviceOf } from "~/wallet/controller";
import { useReading } from "../contractCalls/useReading";

/** What the connected wallet has of a chain's coin. Asked of the chain: the store follows only the chains that are shown. */
async function readCoins(chainId: number): Promise<string | undefined> {
  const reading = await serviceOf(chainId)?.readBalances(chainId, []);
  return typeof reading === "object" ? reading.coin.balance : undefined;
}

/** Says that the wallet's coins do not cover a fee. Nothing while one of the two is not known. */
export function FeeNotice({ chainId, fee }: { chainId: number; fee?: string }) {
  const { t } = useTranslation();
  const coins = useReading({
    what: String(chainId),
    first: undefined,
    read: () => (fee === undefined ? undefined : readCoins(chainId)),
    reason: fee,
  });
  if (fee === undefined || !readDecimal(coins)?.isLessThan(fee)) return null;
  const nativeSymbol = NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol.toUpperCase() ?? "";
  return <Notice>{t("nftSendScreen.notSufficientGas", { nativeSymbol })}</Notice>;
}
