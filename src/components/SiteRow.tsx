/*
 * Shows which site is asking, as a centred column of icon, name and host. Only the host is
 * required, so the block still says where a request comes from when a site gives no name or icon.
 * The host goes through `endOfHost` before it is drawn.
 */
import { View } from "react-native";
import { endOfHost } from "~/core/web";
import { linkInk } from "./colors";
import { AppImages } from "./images/appImages";
import { VYNImage } from "./images/VYNImage";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";
import { useColors } from "./useColors";

/** Which site asks. Its name is its own claim; the host is what the browser knows. */
export function SiteRow({ icon, name, host }: { icon?: string; name?: string; host: string }) {
  const colors = useColors();
  return (
    <View style={styles.block}>
      <VYNImage source={{ uri: icon }} defaultSource={AppImages.unknown} style={styles.icon} />
      <TextVYN semiBold textAlign="center" numberOfLines={2}>
        {name}
      </TextVYN>
      <TextVYN semiBold color={linkInk(colors)} textAlign="center" alignSelf="stretch">
        {endOfHost(host, 48)}
      </TextVYN>
    </View>
  );
}

/**
 * The icon's margin adds to the gap: 4 + 4 = 8 between icon and name, against 4 between name and
 * host.
 */
const styles = createStyles({
  block: { alignItems: "center", gap: 4 },
  icon: { width: 48, height: 48, borderRadius: 12, marginBottom: 4 },
});
