import { TextVYN, type TextVYNProps } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";

type Look = [key: TextIn<"transactionDetailScreen">, tone: TextVYNProps];

const pending: Look = ["pendingStatus", { warning: true }];
const looks: Partial<Record<string, Look>> = {
  successful: ["successStatus", { success: true }],
  failed: ["failStatus", { danger: true }],
};

/** What has become of a transfer, in a word. Only the chain settles one: whatever else it is called, it is pending. */
export function StatusText({ status, ...text }: TextVYNProps & { status: string }) {
  const { t } = useTranslation();
  const [key, tone] = looks[status] ?? pending;
  return (
    <TextVYN {...tone} {...text}>
      {t(`transactionDetailScreen.${key}`)}
    </TextVYN>
  );
}
