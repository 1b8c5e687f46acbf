import { View } from "react-native";
import type { ColorName } from "./colors";
import { NoFlexContainer, RowContainer } from "./containers";
import { AppIcon } from "./icons/AppIcon";
import { ModalWrapper } from "./ModalWrapper";
import { swallowTaps } from "./sheets/swallowTaps";
import { useSeen } from "./sheets/useSeen";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { Touchable } from "./Touchable";
import { useColors } from "./useColors";

type AlertStatus = "warning" | "error" | "success";

interface VYNAlertProps {
  status: AlertStatus;
  title: string;
  description: string;
  doneLabel: string;
  onDone?: () => void;
  cancelLabel?: string;
  onCancel?: () => void;
  question?: string;
}

const success: [glyph: string, color: ColorName] = ["check_circle-round", "sematicGreen"];
const looks: Record<string, typeof success> = {
  warning: ["error_outline-round", "text"],
  error: ["error-round", "sematicRed"],
  success,
};

export function VYNAlert({ status, title, description, question, ...buttons }: VYNAlertProps) {
  const colors = useColors();
  const [glyph, colorName] = looks[status] ?? success;
  const color = colors[colorName];
  // The app asks on its own only after the lock, and for little.
  const { isSeen, isQuick } = useSeen({ isAwaited: true });
  const press = (then?: () => void) => () => {
    ModalWrapper.hide();
    then?.();
  };

  return (
    <NoFlexContainer
      role="alertdialog"
      aria-modal
      aria-label={title}
      backgroundColor={colors.mainBackground}
      borderRadius={16}
      paddingVertical={24}
      paddingHorizontal={16}
      marginHorizontal={36}
      alignItems="center"
    >
      <RowContainer>
        <AppIcon name={glyph} size={24} color={color} />
        <TextVYN
          typo="title"
          large
          danger={status === "error"}
          success={status === "success"}
          paddingHorizontal={8}
          flexShrink={1}
        >
          {title}
        </TextVYN>
      </RowContainer>
      <TextVYN
        color={colors.description_modal_text}
        textAlign="center"
        paddingTop={8}
        paddingBottom={question ? 8 : 16}
      >
        {description}
      </TextVYN>
      {question ? (
        <TextVYN semiBold textAlign="center" paddingBottom={16}>
          {question}
        </TextVYN>
      ) : undefined}
      <View style={styles.buttons}>
        {buttons.cancelLabel ? (
          <AlertButton label={buttons.cancelLabel} color={colors.text} onPress={press(buttons.onCancel)} />
        ) : undefined}
        <AlertButton
          label={buttons.doneLabel}
          color={colors.textInBlock}
          fill={colors.primary}
          alone={!buttons.cancelLabel}
          // A question may ask for everything, as when the PIN is forgotten. What only tells costs nothing.
          disabled={Boolean(buttons.cancelLabel) && !isSeen}
          quiet={!isQuick}
          onPress={press(buttons.onDone)}
        />
      </View>
    </NoFlexContainer>
  );
}

type AlertButtonProps = {
  label: string;
  color: string;
  fill?: string;
  alone?: boolean;
  disabled?: boolean;
  /** Shows that it is disabled. */
  quiet?: boolean;
  onPress: () => void;
};

const AlertButton = ({ label, color, fill, alone, disabled, quiet, onPress }: AlertButtonProps) => (
  <View style={[styles.share, alone && styles.alone]}>
    <Touchable
      onPress={onPress}
      disabled={disabled}
      style={[styles.button, { backgroundColor: fill }, disabled && quiet && styles.quiet]}
    >
      <TextVYN typo="title" medium semiBold color={color} textAlign="center" paddingHorizontal={16} paddingVertical={8}>
        {label}
      </TextVYN>
    </Touchable>
  </View>
);

const styles = createStyles({
  // Two equal halves with a gap. A label too long for its half sends the button that confirms to a line above.
  buttons: { alignSelf: "stretch", flexDirection: "row", flexWrap: "wrap-reverse", rowGap: 8, marginHorizontal: -12 },
  share: { flexGrow: 1, minWidth: "50%", maxWidth: "100%", paddingHorizontal: 12 },
  alone: { paddingHorizontal: 60 },
  quiet: { opacity: 0.5 },
  button: { borderRadius: 80, minHeight: 44, justifyContent: "center" },
});

/** For whatever the popup showed, to make room. */
const PAUSE = 200;

/**
 * Asks or tells in the app's popup, shortly after whatever it showed has made room. Behind the lock it waits, unless
 * `isFromLock`.
 */
export function showVYNAlert(
  status: AlertStatus,
  title: string,
  description: string,
  doneLabel: string,
  onDone?: () => void,
  cancelLabel?: string,
  onCancel?: () => void,
  question?: string,
  isFromLock = false,
) {
  ModalWrapper.hide();
  const alert = { status, title, description, doneLabel, onDone, cancelLabel, onCancel, question };
  // What a quick finger opened meanwhile, such as the sheet for the PIN, would lie under the alert.
  if (!ModalWrapper.instance?.state.isLocked) swallowTaps(PAUSE);
  setTimeout(() => ModalWrapper.show(<VYNAlert {...alert} />, false, isFromLock), PAUSE);
}
