/*
 * Offers a fixed set of lock periods as radio buttons in a sheet and reports the picked number of
 * days. Tapping a period changes only the local state; the button at the bottom passes it to
 * onChooseTime. Nothing is stored or locked here: PhraseSafety, which owns the ref, closes the
 * sheet, asks for confirmation and saves.
 */
import { type Ref, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { Option } from "~/components/Option";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { SheetTitle } from "~/components/sheets/SheetTitle";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";

/**
 * In days. Each number is also part of a translation key, 30 giving label30days, so a new period
 * needs its own label. The const assertion narrows the state below to exactly these values.
 */
const periods = [7, 30, 90] as const;

type ChooseTimeProps = {
  ref?: Ref<SheetHandle>;
  /** The sheet stays open: its screen closes it. */
  onChooseTime: (days: number) => void;
};

/** For how long the recovery phrase is locked away. The last choice is there again at the next opening. */
export function ChooseTimeModalRef({ ref, onChooseTime }: ChooseTimeProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // Starts at 7, so there is a valid period to report even if the user taps none.
  const [days, setDays] = useState<(typeof periods)[number]>(7);
  return (
    <Sheet ref={ref} label={t("editAndSecureWalletScreen.chooseTimeLabel")} swipeBody closesWithApp>
      <View style={styles.body}>
        <SheetTitle>{t("editAndSecureWalletScreen.chooseTimeLabel")}</SheetTitle>
        <TextVYN sub textAlign="center" marginTop={8} marginBottom={16}>
          {t("editAndSecureWalletScreen.chooseTimeMessage")}
        </TextVYN>
        <View role="radiogroup" style={styles.periods}>
          {periods.map((period) => {
            // Exactly one period matches, as days comes from the same array. The result feeds both
            // the checked state for screen readers and the visible mark.
            const selected = period === days;
            return (
              <Touchable
                key={period}
                role="radio"
                aria-checked={selected}
                onPress={() => setDays(period)}
                style={[styles.period, { backgroundColor: colors.setting_item_color }]}
              >
                <TextVYN typo="body" large>
                  {t(`editAndSecureWalletScreen.label${period}days`)}
                </TextVYN>
                <Option selected={selected} />
              </Touchable>
            );
          })}
        </View>
        <Button primary block onClick={() => onChooseTime(days)}>
          {t("editAndSecureWalletScreen.doneChooseLabel")}
        </Button>
      </View>
    </Sheet>
  );
}

/**
 * At least three sevenths of OS.Height, so 360 for a height of 840. It is worked out once, at
 * module load. The periods take up the spare room with flex, which pushes the button to the
 * bottom.
 */
const styles = createStyles({
  body: { minHeight: (OS.Height * 3) / 7, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 16 },
  periods: { flex: 1, gap: 8, marginBottom: 24 },
  period: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    minHeight: 52,
    paddingHorizontal: 16,
    borderRadius: 16,
  },
});
