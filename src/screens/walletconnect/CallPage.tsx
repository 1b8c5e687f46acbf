import type { Quote } from "~/chains/evm/types";
import { TextVYN } from "~/components/TextVYN";
import { RequestFacts } from "~/features/dapps/RequestFacts";
import { requestTitles } from "~/features/dapps/requestTitles";
import { useForecast } from "~/features/dapps/useForecast";
import type { CallQuestion } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";
import { RequestPage, type RequestProps } from "./RequestPage";

interface CallPageProps extends RequestProps<CallQuestion> {
  /** With the fee that was shown, if there was one. */
  onTransactionApprove: (quote?: Quote) => void;
}

/** What a dapp wants signed or sent. */
export function CallPage({ onTransactionApprove, ...request }: CallPageProps) {
  const { t } = useTranslation();
  const { facts, call } = request.question;
  const { isComplete, quote, notice = "makeSureYouTrustThisSite", ...shown } = useForecast(request.question);
  const isOnlySigned = /_signTransaction$/.test(call.method);
  return (
    <RequestPage {...request} onConfirm={isComplete ? () => onTransactionApprove(quote) : undefined}>
      <TextVYN typo="title" textAlign="center">
        {t(isOnlySigned ? "wcRequestTransactionModal.signTransaction" : requestTitles[facts.kind])}
      </TextVYN>
      <RequestFacts {...shown} isComplete={isComplete} notice={notice} />
    </RequestPage>
  );
}

// Agreed names that nothing in the app calls
export {
  CallPage as WCSendRawTransaction,
  CallPage as WCSendTransaction,
  CallPage as WCSignMessage,
  CallPage as WCSignTransaction,
  CallPage as WCSignTypedData,
  CallPage as WCTransaction,
};
