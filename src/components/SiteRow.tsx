import { View } from "react-native";
import { AppImages } from "./images/appImages";
import { VYNImage } from "./images/VYNImage";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

/** Of an endless host the end counts: whoever owns that may write anything before it. */
const LONGEST = 48;

/** Which site asks. Its name is its own claim; the host is what the browser knows. */
export function SiteRow({ icon, name, host }: { icon?: string; name?: string; host: string }) {
  const { sematicBlue } = useColors();
  return (
    <View style={styles.block}>
      <VYNImage source={{ uri: icon }} defaultSource={AppImages.unknown} style={styles.icon} />
      <TextVYN semiBold textAlign="center" numberOfLines={2}>
        {name}
      </TextVYN>
      <TextVYN color={sematicBlue} textAlign="center" alignSelf="stretch">
        {host.length > LONGEST ? `…${host.slice(-LONGEST)}` : host}
      </TextVYN>
    </View>
  );
}

const styles = createStyles({
  block: { alignItems: "center", gap: 4 },
  icon: { width: 48, height: 48, borderRadius: 12, marginBottom: 4 },
});
