import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { RowContainer, STextField } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { useSheet } from "~/components/sheets/useSheet";
import { createStyles } from "~/components/styles";
import { TextInputVYN, type TextInputVYNProps } from "~/components/TextInputVYN";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { readTypedAmount } from "~/features/send/amountRules";
import { DEFAULT_SLIPPAGE, judgeSlippage, roundSlippage, SLIPPAGE_PRESETS } from "~/features/swap/slippage";
import { useTranslation } from "~/i18n";

export interface SwapSettings {
  /** In percent. */
  slippage: number;
  /** In minutes. */
  expiry: number;
  /** An agreed name. True: swaps are sent only to a protected node, so that no one can profit from seeing them early. */
  mev: boolean;
}

type ConfigureModalProps = SwapSettings & { ref?: Ref<SheetHandle>; onSave: (changed: Partial<SwapSettings>) => void };

const verdicts = { invalid: "invalidSlippage", low: "slippageRiskyLow", high: "slippageRiskyHigh" } as const;

/** How far the price may move between the confirmation and the swap. */
export function ConfigureModal({ ref, onSave, ...settings }: ConfigureModalProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  const [isCustom, setIsCustom] = useState(false);
  /** Until the user has set a value of their own, the field only suggests one. */
  const [isUntouched, setIsUntouched] = useState(true);
  const { slippage, expiry, mev } = settings;

  const save = (typed: string) => {
    const isUsable = typed && judgeSlippage(typed) !== "invalid";
    onSave({ ...(isUsable && { slippage: roundSlippage(typed) }), expiry, mev });
    setIsCustom(false);
    setIsUntouched(false);
    close();
  };

  return (
    <Sheet ref={sheet} closesWithApp label={t("evmSwapScreen.advancedSetting")}>
      <View style={styles.body}>
        <RowContainer justifyContent="center" minHeight={32}>
          {isCustom && (
            <Touchable aria-label={t("headerBack")} small onPress={() => setIsCustom(false)} style={styles.back}>
              <Chevron />
            </Touchable>
          )}
          <SheetTitle>{t("evmSwapScreen.advancedSetting")}</SheetTitle>
        </RowContainer>
        {isCustom ? (
          <Custom current={isUntouched ? "" : String(slippage)} onTyped={() => setIsUntouched(false)} onSave={save} />
        ) : (
          <>
            <Card
              title={`${t("aggSwapScreen.labelAuto")} (${DEFAULT_SLIPPAGE}%)`}
              text={t("aggSwapScreen.descriptionAuto")}
              isChosen={slippage === DEFAULT_SLIPPAGE}
              onPress={() => onSave({ slippage: DEFAULT_SLIPPAGE })}
            />
            <Card
              title={t("aggSwapScreen.labelCustom") + (slippage === DEFAULT_SLIPPAGE ? "" : ` (${slippage}%)`)}
              text={t("aggSwapScreen.descriptionCustom")}
              isChosen={slippage !== DEFAULT_SLIPPAGE}
              onPress={() => setIsCustom(true)}
            />
            <Button primary block onClick={() => save("")}>
              {t("evmSwapScreen.save")}
            </Button>
          </>
        )}
      </View>
    </Sheet>
  );
}

const Chevron = () => <AppIcon name="chevron_left-round" size={28} color={useColors().text} />;

type CardProps = { title: string; text: string; isChosen: boolean; onPress: () => void };

function Card({ title, text, isChosen, onPress }: CardProps) {
  const colors = useColors();
  return (
    <Touchable
      role="radio"
      aria-checked={isChosen}
      aria-label={title}
      onPress={onPress}
      style={[styles.card, { borderColor: isChosen ? colors.text : colors.seperator }]}
    >
      <TextVYN typo="body" large bold>
        {title}
      </TextVYN>
      <TextVYN sub>{text}</TextVYN>
    </Touchable>
  );
}

type CustomProps = { current: string; onTyped: () => void; onSave: (typed: string) => void };

function Custom({ current, onTyped, onSave }: CustomProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const [typed, setTyped] = useState(current);
  const verdict = judgeSlippage(typed);
  const type = (text: string) => {
    const read = readTypedAmount(text);
    if (read === undefined) return;
    setTyped(read);
    onTyped();
  };
  return (
    <>
      <View style={styles.field}>
        <TextVYN sub>Slippage</TextVYN>
        <SlippageInputV2 value={typed} onChangeText={type} />
        <RowContainer gap={8}>
          {SLIPPAGE_PRESETS.map((preset) => {
            const isChosen = Number(typed || current || DEFAULT_SLIPPAGE) === Number(preset);
            return (
              <Touchable
                key={preset}
                role="radio"
                aria-checked={isChosen}
                onPress={() => setTyped(preset)}
                style={[styles.chip, { backgroundColor: isChosen ? colors.primary : colors.setting_item_color }]}
              >
                <TextVYN semiBold color={isChosen ? colors.textInBlock : undefined}>{`${preset}%`}</TextVYN>
              </Touchable>
            );
          })}
        </RowContainer>
        <TextVYN typo="caption" minHeight={20} role="alert" danger={verdict === "invalid"} warning>
          {verdict ? t(`evmSwapScreen.${verdicts[verdict]}`) : ""}
        </TextVYN>
      </View>
      <Button primary block onClick={() => onSave(typed)}>
        {t("evmSwapScreen.save")}
      </Button>
    </>
  );
}

/** A percentage. */
export function SlippageInputV2(props: TextInputVYNProps) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <STextField focus={isFocused} paddingHorizontal={16}>
      <TextInputVYN
        aria-label="Slippage"
        placeholder={String(DEFAULT_SLIPPAGE)}
        keyboardType="decimal-pad"
        {...props}
        bold
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.input}
      />
      <TextVYN bold>%</TextVYN>
    </STextField>
  );
}

const styles = createStyles({
  body: { gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
  back: { position: "absolute", left: 0 },
  card: { borderWidth: 1, borderRadius: 16, padding: 16, gap: 4 },
  field: { gap: 8 },
  chip: { minWidth: 64, borderRadius: 22, alignItems: "center", justifyContent: "center" },
  input: { flex: 1 },
});
