import { type Ref, useEffect } from "react";
import { StyleSheet, View } from "react-native";
import { LightLook } from "~/components/LightLook";
import { ModalHeader } from "~/components/ModalHeader";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useSheet } from "~/components/sheets/useSheet";
import { TextVYN } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";
import { appState } from "~/platform/appState";
import { PinPad } from "./PinPad";
import { usePinCheck } from "./usePinCheck";

type ConfirmPinCodeModalRefProps = {
  ref?: Ref<SheetHandle>;
  /** The right PIN was typed. Nothing is called when the user leaves without it. */
  onDone: () => void;
};

/** A sheet that asks for the PIN. Its screen renders it once, opens it by its handle and goes on in `onDone`. */
export function ConfirmPinCodeModalRef({ ref, onDone }: ConfirmPinCodeModalRefProps) {
  const { t } = useTranslation();
  const { sheet, close } = useSheet(ref);
  // Not when it is merely inactive: so it is under a prompt for Face ID, which may leave the PIN as the way on.
  useEffect(() => appState.listen((state) => state === "background" && close()), [close]);

  const { entry, failures, error, forget } = usePinCheck(() => {
    close();
    forget();
    onDone();
  });

  const leave = () => {
    close();
    forget();
  };

  return (
    <LightLook>
      <Sheet ref={sheet} placement="full" swipeBody label={t("welcombackScreen.description")} onDismiss={forget}>
        <ModalHeader onLeftAction={leave} />
        <View style={styles.middle}>
          <TextVYN heading="h4" bold textAlign="center" marginBottom={32}>
            {t("welcombackScreen.description")}
          </TextVYN>
          <PinPad light entry={entry} failures={failures} error={error} />
        </View>
      </Sheet>
    </LightLook>
  );
}

const styles = StyleSheet.create({ middle: { flex: 1, justifyContent: "center", paddingBottom: 56 } });
