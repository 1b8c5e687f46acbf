import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { DetailRow } from "~/components/DetailRow";
import { ConfirmBody } from "~/components/sheets/ConfirmSheet";
import { present } from "~/components/sheets/present";
import { TextVYN } from "~/components/TextVYN";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { translate, useTranslation } from "~/i18n";

type Answer = "yes" | "no";

interface Fees {
  chainId: number;
  now: string;
  /** Missing when none was known. */
  shown?: string;
}

function FeeQuestion({ chainId, now, shown, onAnswer }: Fees & { onAnswer: (answer: Answer) => void }) {
  const { t } = useTranslation();
  const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol.toUpperCase() ?? "";
  const written = (fee: string) => `${formatNumbericWithDecimals(fee, 14)} ${symbol}`;
  return (
    <ConfirmBody
      title={t("feeQuestion.title")}
      cancelLabel={t("feeQuestion.cancel")}
      onCancel={() => onAnswer("no")}
      confirmLabel={t("feeQuestion.confirm")}
      onConfirm={() => onAnswer("yes")}
    >
      <TextVYN>{t("feeQuestion.notSent")}</TextVYN>
      <DetailRow label={t("feeQuestion.shown")} quiet>
        {shown === undefined ? "–" : written(shown)}
      </DetailRow>
      <DetailRow label={t("feeQuestion.now")}>{written(now)}</DetailRow>
    </ConfirmBody>
  );
}

/** Over whatever is on screen. "away": the user has left the app without an answer. */
export const askAboutFee = (chainId: number, now: string, shown?: string): Promise<Answer | "away"> =>
  new Promise((answer) => {
    const draw = (close: () => void) => (
      <FeeQuestion
        chainId={chainId}
        now={now}
        shown={shown}
        onAnswer={(given) => {
          answer(given);
          close();
        }}
      />
    );
    present(draw, { label: translate("feeQuestion.title") }, (isAway) => answer(isAway ? "away" : "no"));
  });
