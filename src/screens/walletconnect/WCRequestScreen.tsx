import { useEffect, useState } from "react";
import { Page } from "~/components/Page";
import { hideToast } from "~/components/toast/showToast";
import { useCloseScreen } from "~/components/useCloseScreen";
import { useRouteData } from "~/components/useRouteData";
import { type Question, roadOf, takeQuestion, type Yes } from "~/features/walletconnect/questions";
import { CallPage } from "./CallPage";
import type { RequestProps } from "./RequestPage";
import { WCSessionRequest } from "./WCSessionRequest";

/** What a dapp outside asks. Leaving it, in whatever way, is a "no". */
export default function WCRequestScreen() {
  const question = useRouteData<Question>();
  return question.key ? <Request key={question.key} question={question} /> : <Page />;
}

function Request({ question }: { question: Question }) {
  const close = useCloseScreen();
  const [transactionStatus, setTransactionStatus] = useState<RequestProps<Question>["transactionStatus"]>("none");
  const { key } = question;

  // An earlier toast would cover the buttons, and look as if it belonged to this request.
  useEffect(hideToast, []);
  useEffect(() => {
    takeQuestion(key, close);
    const { hub, rejected } = roadOf(question);
    return () => void hub.emit(rejected, key);
  }, [question, key, close]);

  const agree = (yes: Omit<Yes, "key">) => {
    if (transactionStatus !== "none") return;
    setTransactionStatus("pending");
    const { hub, approved } = roadOf(question);
    hub.emit(approved, { key, ...yes });
    close();
  };

  const answers = { transactionStatus, onTransactionReject: () => close() };
  if (question.kind === "connect")
    return <WCSessionRequest {...answers} question={question} onSessionConnect={(chainId) => agree({ chainId })} />;
  return <CallPage {...answers} question={question} onTransactionApprove={(quote) => agree({ quote })} />;
}
