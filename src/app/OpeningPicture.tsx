import { useEffect } from "react";
import { Pressable, StyleSheet, Text, View } from "react-native";
import { openingTexts } from "~/i18n/opening";
import { restart } from "~/platform/restart";
import { splash } from "~/platform/splash";
import { OpeningLogo } from "./OpeningLogo";

type Problem = "codeMissing" | "broken";

/** What a user sees before the app's own code is there. The animated logo takes over from this picture. */
export const OpeningPicture = ({ problem, onBeginAnew }: { problem?: Problem; onBeginAnew?: () => void }) => (
  <View style={styles.screen}>
    <OpeningLogo />
    {problem && <Restart problem={problem} onBeginAnew={onBeginAnew} />}
  </View>
);

function Restart({ problem, onBeginAnew }: { problem: Problem; onBeginAnew?: () => void }) {
  const texts = openingTexts();
  // On phones the system's picture still lies over this one when the app has not come any further.
  useEffect(() => splash.hide(), []);
  return (
    <View style={styles.note}>
      <Text style={styles.text}>{texts[problem]}</Text>
      <Pressable role="button" onPress={restart.app} style={styles.button}>
        <Text style={styles.label}>{texts.tryAgain}</Text>
      </Pressable>
      {onBeginAnew && (
        <>
          <Text style={styles.hint}>{texts.whatStays}</Text>
          <Pressable role="button" onPress={onBeginAnew} style={styles.quietButton}>
            <Text style={styles.quietLabel}>{texts.beginAnew}</Text>
          </Pressable>
        </>
      )}
    </View>
  );
}

// The themes and the kit are not loaded yet: this picture is white in all of them, like the logo that follows.
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "#FFFFFF" },
  note: { position: "absolute", bottom: 64, alignItems: "center", paddingHorizontal: 32 },
  text: { fontSize: 16, color: "#3F4B53", marginBottom: 16 },
  button: { paddingVertical: 14, paddingHorizontal: 32, borderRadius: 80, backgroundColor: "#D10C78" },
  label: { fontSize: 16, fontWeight: "600", color: "#FFFFFF" },
  hint: { fontSize: 14, lineHeight: 20, color: "#3F4B53", textAlign: "center", marginTop: 24 },
  quietButton: { paddingVertical: 14, paddingHorizontal: 32 },
  quietLabel: { fontSize: 16, fontWeight: "600", color: "#D10C78" },
});
