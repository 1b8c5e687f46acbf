import { StyleSheet, View } from "react-native";
import logo from "~/assets/animations/logo.json";
import { Animation } from "~/components/Animation";

export interface LogoAnimationProps {
  isReady: boolean;
  onDone: () => void;
}

/** Plays to its end at least once, and again for as long as the chain services are not set up. */
export function LogoAnimation({ isReady, onDone }: LogoAnimationProps) {
  return (
    <View style={styles.screen}>
      <Animation
        source={logo}
        loop={false}
        style={styles.logo}
        onFinish={(replay) => (isReady ? onDone() : replay())}
      />
    </View>
  );
}

// White in every theme, like the picture of the logo itself.
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: "#FFFFFF" },
  logo: { width: 200, height: 200 },
});
