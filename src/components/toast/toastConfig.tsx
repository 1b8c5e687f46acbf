/*
 * Draws the kinds of toast. `ToastHost` picks an entry of `toastConfig` by the request's type,
 * "success" when it has none, and calls it as a plain function. The entry returns an element
 * rather than calling the component, so that a hook such as `useColors` runs inside the toast and
 * not in the host, where the hooks would change with the kind.
 */
import { Text, View } from "react-native";
import loading from "~/assets/animations/loading.json";
import { Animation } from "../Animation";
import { AppIcon } from "../icons/AppIcon";
import { COLUMN, createStyles } from "../styles";
import { faceStyle } from "../typography";
import { useColors } from "../useColors";
import type { ToastRequest, ToastType } from "./showToast";

/**
 * The entries spread the whole request, but position, offset and time are the business of the host
 * and the timer.
 */
type Lines = Pick<ToastRequest, "text1" | "text2">;

/**
 * The strip takes its ground from the theme. An empty line is tested with `?:` because `&&` would
 * put the empty string itself into a View, and text belongs inside a Text.
 */
function SuccessToast({ text1, text2 }: Lines) {
  const colors = useColors();
  return (
    <View style={[styles.strip, { backgroundColor: colors.toast_global_background }]}>
      <AppIcon name="check_circle-round" size={20} color={colors.textBlack} />
      <View style={styles.stripText}>
        {text1 ? <Text style={styles.successTitle}>{text1}</Text> : undefined}
        {text2 ? <Text style={[styles.successMessage, { color: colors.textBlack }]}>{text2}</Text> : undefined}
      </View>
    </View>
  );
}

/**
 * Its colours are fixed, so it needs no hook and looks the same in every theme.
 */
const ErrorToast = ({ text1, text2 }: Lines) => (
  <View style={styles.pill}>
    {text1 ? <Text style={styles.errorTitle}>{text1}</Text> : undefined}
    {text2 ? <Text style={styles.errorMessage}>{text2}</Text> : undefined}
  </View>
);

/**
 * The animation loops, but the toast still ends with its `visibilityTime`, after 2500 ms if none
 * is given.
 */
const LoadingToast = ({ text1, text2 }: Lines) => (
  <View style={styles.box}>
    <Animation source={loading} loop style={styles.spinner} />
    <View style={styles.boxText}>
      {text1 ? <Text style={styles.loadingTitle}>{text1}</Text> : undefined}
      {text2 ? <Text style={styles.loadingMessage}>{text2}</Text> : undefined}
    </View>
  </View>
);

/**
 * A new `ToastType` does not compile until it has an entry here.
 */
export type ToastConfig = Record<ToastType, (request: ToastRequest) => React.ReactNode>;

/** How each kind of toast looks. */
export const toastConfig: ToastConfig = {
  success: (request) => <SuccessToast {...request} />,
  error: (request) => <ErrorToast {...request} />,
  loading: (request) => <LoadingToast {...request} />,
};

/**
 * Shared by spreading. `box` joins the string to its own line instead, since a second `boxShadow`
 * would replace the first.
 */
const shadow = { boxShadow: "0 6px 20px #00000026" };

/**
 * `createStyles` fits font sizes, line heights, paddings and margins to the screen; widths,
 * minimum heights and radii stay. So the spinner remains 30 by 30 while its left margin is scaled.
 */
const styles = createStyles({
  strip: {
    ...COLUMN,
    minHeight: 56,
    flexDirection: "row",
    alignItems: "center",
    paddingHorizontal: 16,
    paddingVertical: 12,
    ...shadow,
  },
  stripText: { flex: 1, paddingHorizontal: 15 },
  successTitle: { ...faceStyle("regular"), fontSize: 15, color: "#000000" },
  successMessage: { ...faceStyle("regular"), fontSize: 16, lineHeight: 24 },
  pill: {
    minWidth: 150,
    maxWidth: "80%",
    minHeight: 60,
    borderRadius: 30,
    paddingHorizontal: 16,
    paddingVertical: 12,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "#FDE7E7",
    ...shadow,
  },
  errorTitle: { ...faceStyle("bold"), fontSize: 17, textAlign: "center", color: "#000000" },
  errorMessage: { fontFamily: "Inter-Medium", fontSize: 16, lineHeight: 20, textAlign: "center", color: "#000000" },
  box: {
    minWidth: 240,
    maxWidth: "90%",
    minHeight: 60,
    flexDirection: "row",
    alignItems: "center",
    borderRadius: 6,
    paddingHorizontal: 12,
    paddingVertical: 10,
    backgroundColor: "#090809",
    // The dark themes are nearly as black: a thin line sets it off.
    boxShadow: `0 0 0 1px #FFFFFF33, ${shadow.boxShadow}`,
  },
  boxText: { flexShrink: 1, marginLeft: 4, paddingHorizontal: 12 },
  spinner: { width: 30, height: 30, marginLeft: 4 },
  loadingTitle: { ...faceStyle("semiBold"), fontSize: 16, color: "#FFFFFF" },
  loadingMessage: { ...faceStyle("regular"), fontSize: 14, color: "#FFFFFF" },
});
