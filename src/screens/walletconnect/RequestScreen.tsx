import { useNavigation } from "@react-navigation/native";
import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Caution } from "~/components/Caution";
import { ConfirmButtons } from "~/components/ConfirmButtons";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { hideToast } from "~/components/toast/showToast";
import { useRouteData } from "~/components/useRouteData";
import { endConnection } from "~/features/walletconnect/connections";
import { countWaiting, type Question, roadOf, takeQuestion, type Yes } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";
import { CallFacts } from "./CallFacts";
import { ConnectFacts } from "./ConnectFacts";

/** A double tap must not answer the next request. */
const BREATHER = 700;

/** What a dapp outside asks. Leaving it, in whatever way, is a "no". */
export default function RequestScreen() {
  const question = useRouteData<Question>();
  return question.key ? <Request question={question} /> : <Page />;
}

function Request({ question }: { question: Question }) {
  const { t } = useTranslation();
  const { goBack } = useNavigation();
  const [state, setState] = useState<"arriving" | "open" | "answered">("arriving");
  /** The answer for a "yes"; undefined while the user cannot agree yet. */
  const [yes, setYes] = useState<Omit<Yes, "key">>();
  const isLeaving = useRef(false);
  const { kind, key, session, asker, pretends } = question;
  /** Lets the user end a connection that keeps asking. */
  const [isPressed] = useState(() => kind === "call" && countWaiting(session) > 2);

  // An earlier toast would cover the buttons, and look as if it belonged to this request.
  useEffect(hideToast, []);
  useEffect(() => {
    const leave = () => {
      if (!isLeaving.current) goBack();
      isLeaving.current = true;
    };
    takeQuestion(key, leave);
    const { hub, rejected } = roadOf(question);
    const timer = setTimeout(() => setState("open"), BREATHER);
    return () => {
      clearTimeout(timer);
      hub.emit(rejected, key);
    };
  }, [question, key, goBack]);

  const leave = () => {
    if (!isLeaving.current) goBack();
    isLeaving.current = true;
  };
  const agree = () => {
    if (state !== "open") return;
    setState("answered");
    const { hub, approved } = roadOf(question);
    hub.emit(approved, { key, ...yes });
    leave();
  };

  return (
    <Page
      title={t(`wcRequestScreen.${kind === "connect" ? "connectDApp" : "dAppInteraction"}`)}
      footer={
        <>
          <ConfirmButtons
            cancelLabel={t("wcRequestTransactionModal.cancel")}
            onCancel={leave}
            confirmLabel={t(`wcRequestTransactionModal.${kind === "connect" ? "connect" : "confirm"}`)}
            onConfirm={agree}
            disabled={!yes || state !== "open"}
          />
          {isPressed && (
            <Button transparent block onClick={() => endConnection({ id: session })}>
              {t("wcSessionDetailScreen.disconnect")}
            </Button>
          )}
        </>
      }
    >
      <View style={styles.body}>
        {pretends && <Caution>{t("dappRequest.pretends", { host: asker.host, pretends })}</Caution>}
        {question.kind === "connect" ? (
          <ConnectFacts question={question} onReady={setYes} />
        ) : (
          <CallFacts question={question} onReady={setYes} />
        )}
      </View>
    </Page>
  );
}

const styles = createStyles({ body: { gap: 16 } });
