import { DetailRow } from "~/components/DetailRow";
import { type Answer, ask } from "~/components/sheets/ask";
import { ConfirmBody } from "~/components/sheets/ConfirmSheet";
import { TextVYN } from "~/components/TextVYN";
import { formatNumbericWithDecimals } from "~/core/amounts";
import { translate, useTranslation } from "~/i18n";
import { coinSymbol } from "~/store/chain/coinSymbol";

interface Fees {
  chainId: number;
  now: string;
  /** Missing when none was known. */
  shown?: string;
}

function FeeQuestion({ chainId, now, shown, onAnswer }: Fees & { onAnswer: (answer: Answer) => void }) {
  const { t } = useTranslation();
  const written = (fee: string) => `${formatNumbericWithDecimals(fee, 14)} ${coinSymbol(chainId)}`;
  return (
    <ConfirmBody
      title={t(titleOf(shown))}
      cancelLabel={t("feeQuestion.cancel")}
      onCancel={() => onAnswer("no")}
      confirmLabel={t("feeQuestion.confirm")}
      onConfirm={() => onAnswer("yes")}
    >
      <TextVYN>{t("feeQuestion.notSent")}</TextVYN>
      {shown !== undefined && (
        <DetailRow label={t("feeQuestion.shown")} quiet>
          {written(shown)}
        </DetailRow>
      )}
      <DetailRow label={t(shown === undefined ? "browserScreen.estimatedGasFee" : "feeQuestion.now")}>
        {written(now)}
      </DetailRow>
    </ConfirmBody>
  );
}

const titleOf = (shown?: string) => (shown === undefined ? "feeQuestion.titleAtFirst" : "feeQuestion.title");

export const askAboutFee = (chainId: number, now: string, shown?: string) =>
  ask(translate(titleOf(shown)), (onAnswer) => (
    <FeeQuestion chainId={chainId} now={now} shown={shown} onAnswer={onAnswer} />
  ));
