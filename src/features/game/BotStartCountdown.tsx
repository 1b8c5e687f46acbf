import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";

const SECONDS = 5;
/** A double tap on "Confirm" must not press the button that replaces it. */
const SECOND_PRESS = 600;

/** The last moments before the bot starts. */
export function BotStartCountdown({ onEnd, onCancel }: { onEnd: () => void; onCancel: () => void }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  const [start] = useState(Date.now);
  const [left, setLeft] = useState(SECONDS);
  const end = useRef(onEnd);
  useEffect(() => {
    end.current = onEnd;
  });

  useEffect(() => {
    const ticking = setInterval(() => {
      const seconds = Math.ceil(SECONDS - (Date.now() - start) / 1000);
      setLeft(Math.max(seconds, 0));
      if (seconds > 0) return;
      clearInterval(ticking);
      end.current();
    }, 100);
    return () => clearInterval(ticking);
  }, [start]);

  return (
    <View style={styles.body}>
      <TextVYN heading="h6" textAlign="center">
        {t("autobet.titleRunningCountdown")}
      </TextVYN>
      <View style={[styles.clock, { borderColor: primary }]} role="timer">
        <TextVYN typo="heading" large style={styles.number}>
          {left}
        </TextVYN>
        <TextVYN sub>{t("autobet.labelSeconds")}</TextVYN>
      </View>
      <Button outline block onClick={() => Date.now() - start > SECOND_PRESS && onCancel()}>
        {t("autobet.labelCancel")}
      </Button>
    </View>
  );
}

const styles = createStyles({
  body: { alignItems: "center", gap: 24, paddingHorizontal: 16, paddingBottom: 16 },
  clock: { width: 144, height: 144, borderRadius: 72, borderWidth: 4, alignItems: "center", justifyContent: "center" },
  number: { fontSize: 48, lineHeight: 60 },
});
