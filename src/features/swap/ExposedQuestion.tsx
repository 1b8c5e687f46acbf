import { getNameByTypeAggregator, type MarketType } from "~/chains/catalogue/swapMarkets";
import { ask } from "~/components/sheets/ask";
import { ConfirmBody } from "~/components/sheets/ConfirmSheet";
import { TextVYN } from "~/components/TextVYN";
import { translate } from "~/i18n";

/** Whether to swap though nobody can simulate it, and its market may draw other tokens, too. */
export const askAboutExposed = (type: MarketType, symbols: string[]) =>
  ask(translate("exposedQuestion.title"), (onAnswer) => (
    <ConfirmBody
      title={translate("exposedQuestion.title")}
      cancelLabel={translate("exposedQuestion.cancel")}
      onCancel={() => onAnswer("no")}
      confirmLabel={translate("exposedQuestion.confirm")}
      onConfirm={() => onAnswer("yes")}
    >
      <TextVYN>
        {translate("exposedQuestion.risk", {
          market: getNameByTypeAggregator(type) ?? "",
          symbols: symbols.join(", "),
        })}
      </TextVYN>
      <TextVYN>{translate("exposedQuestion.advice")}</TextVYN>
    </ConfirmBody>
  ));
