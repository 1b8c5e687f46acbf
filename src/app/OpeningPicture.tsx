import { Pressable, StyleSheet, Text, View } from "react-native";
import { openingTexts } from "~/i18n/opening";
import { restart } from "~/platform/restart";
import { OpeningLogo } from "./OpeningLogo";

type Problem = "codeMissing" | "broken";

/** What a person sees before the app's own code is there. The animated logo takes over from this picture. */
export const OpeningPicture = ({ problem }: { problem?: Problem }) => (
  <View style={styles.screen}>
    <OpeningLogo />
    {problem && <Restart problem={problem} />}
  </View>
);

function Restart({ problem }: { problem: Problem }) {
  const texts = openingTexts();
  return (
    <View style={styles.note}>
      <Text style={styles.text}>{texts[problem]}</Text>
      <Pressable accessibilityRole="button" onPress={restart.app} style={styles.button}>
        <Text style={styles.label}>{texts.tryAgain}</Text>
      </Pressable>
    </View>
  );
}

// The themes and the kit are not loaded yet: this picture is white in all of them, like the logo that follows.
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "#FFFFFF" },
  note: { position: "absolute", bottom: 64, alignItems: "center" },
  text: { fontSize: 16, color: "#3F4B53", marginBottom: 16 },
  button: { paddingVertical: 14, paddingHorizontal: 32, borderRadius: 80, backgroundColor: "#D10C78" },
  label: { fontSize: 16, fontWeight: "600", color: "#FFFFFF" },
});
