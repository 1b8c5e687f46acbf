import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Caution } from "~/components/Caution";
import { ConfirmButtons } from "~/components/ConfirmButtons";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { endConnection } from "~/features/walletconnect/connections";
import { countWaiting, type Question } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";

/** What every view of a request gets. */
export interface RequestProps<Asked extends Question> {
  question: Asked;
  /** It can be answered while this is "none". */
  transactionStatus: "none" | "pending";
  onTransactionReject: () => void;
}

type RequestPageProps = RequestProps<Question> & {
  /** Missing while the user cannot agree yet. */
  onConfirm: (() => void) | undefined;
  children: ReactNode;
};

/** A dapp's request, with both answers below it. */
export function RequestPage({
  question,
  transactionStatus,
  onTransactionReject,
  onConfirm,
  children,
}: RequestPageProps) {
  const { t } = useTranslation();
  const { kind, session, asker, pretends } = question;
  /** Lets the user end a connection that keeps asking. */
  const [isPressed] = useState(() => kind === "call" && countWaiting(session) > 2);
  return (
    <Page
      title={t(`wcRequestScreen.${kind === "connect" ? "connectDApp" : "dAppInteraction"}`)}
      footer={
        <>
          <ConfirmButtons
            cancelLabel={t("wcRequestTransactionModal.cancel")}
            onCancel={onTransactionReject}
            confirmLabel={t(`wcRequestTransactionModal.${kind === "connect" ? "connect" : "confirm"}`)}
            onConfirm={() => onConfirm?.()}
            disabled={!onConfirm || transactionStatus !== "none"}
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
        {children}
      </View>
    </Page>
  );
}

const styles = createStyles({ body: { gap: 16 } });
