import { dangerInk, type ThemeColors } from "~/components/colors";
import { TextVYN, type TextVYNProps } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

type Look = [key: string, ink: (colors: ThemeColors) => string];

const pending: Look = ["pendingStatus", ({ semanticYellow2 }) => semanticYellow2];
const looks: Partial<Record<string, Look>> = {
  successful: ["successStatus", ({ success }) => success],
  failed: ["failStatus", dangerInk],
};

/** What has become of a transfer, in a word. Only the chain settles one: whatever else it is called, it is pending. */
export function StatusText({ status, ...text }: TextVYNProps & { status: string }) {
  const { t } = useTranslation();
  const colors = useColors();
  const [key, ink] = looks[status] ?? pending;
  return (
    <TextVYN color={ink(colors)} {...text}>
      {t(`transactionDetailScreen.${key}`)}
    </TextVYN>
  );
}
