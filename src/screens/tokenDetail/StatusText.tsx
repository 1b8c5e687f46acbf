import { TextVYN, type TextVYNProps } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";

type Look = [key: TextIn<"transactionDetailScreen">, tone: TextVYNProps];

const pending: Look = ["pendingStatus", { warning: true }];
const looks: Partial<Record<string, Look>> = {
  successful: ["successStatus", { success: true }],
  failed: ["failStatus", { danger: true }],
};

/** The status of a transfer. Any unknown status counts as pending. */
export function StatusText({ status, ...text }: TextVYNProps & { status: string }) {
  const { t } = useTranslation();
  const [key, tone] = looks[status] ?? pending;
  return (
    <TextVYN {...tone} {...text}>
      {t(`transactionDetailScreen.${key}`)}
    </TextVYN>
  );
}
