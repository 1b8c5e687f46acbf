import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import type { Quote } from "~/chains/evm/types";
import { Notice } from "~/components/Notice";
import { TextVYN } from "~/components/TextVYN";
import { RequestFacts } from "~/features/dapps/RequestFacts";
import { requestTitles } from "~/features/dapps/requestTitles";
import type { CallQuestion } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";
import { RequestPage, type RequestProps } from "./RequestPage";

export interface CallProps extends RequestProps<CallQuestion> {
  /** With the fee that was shown, if there was one. */
  onTransactionApprove: (quote?: Quote) => void;
}

type CallPageProps = RequestProps<CallQuestion> & {
  onConfirm: (() => void) | undefined;
  /** In wei; "" when it is not known, missing for what costs nothing. */
  fee?: string;
  notice?: "makeSureYouTrustThisSite" | "insufficientNativeBalance" | "transactionMayFail";
};

/** What a dapp wants signed or sent. */
export function CallPage({ fee, notice = "makeSureYouTrustThisSite", ...request }: CallPageProps) {
  const { t } = useTranslation();
  const { facts, call } = request.question;
  const isOnlySigned = /_signTransaction$/.test(call.method);
  const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[facts.chainId]?.symbol.toUpperCase() ?? "";
  return (
    <RequestPage {...request}>
      <TextVYN typo="title" textAlign="center">
        {t(isOnlySigned ? "wcRequestTransactionModal.signTransaction" : requestTitles[facts.kind])}
      </TextVYN>
      <RequestFacts facts={facts} fee={fee}>
        <Notice>{t(`wcRequestTransactionModal.${notice}`, { symbol })}</Notice>
      </RequestFacts>
    </RequestPage>
  );
}
