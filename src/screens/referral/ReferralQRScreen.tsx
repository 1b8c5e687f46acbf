/*
 * Shows the user's invitation as a QR code to be scanned from the screen, with the referral code
 * in text below it for typing in by hand. It takes no parameters and holds no state of its own.
 */
import { View } from "react-native";
import { Page } from "~/components/Page";
import { QRCode } from "~/components/QRCode";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useInvitation } from "~/features/referral/inviteLink";
import { useTranslation } from "~/i18n";

/** The invitation as a QR code. */
export default function ReferralQRScreen() {
  const { t } = useTranslation();
  const { setting_item_color } = useColors();
  // Both values come from one call, so the picture and the text belong to the same invitation. The
  // QR code holds the link and also carries it as its label, while the bare code is what people
  // read.
  const { code, link } = useInvitation();
  return (
    <Page title={t("referralQRScreen.title")}>
      <View style={styles.body}>
        <View style={[styles.card, { backgroundColor: setting_item_color }]}>
          <QRCode value={link} label={link} />
          <TextVYN typo="title" large bold>
            {code}
          </TextVYN>
        </View>
        <TextVYN heading="h6" textAlign="center">
          {t("referralQRScreen.inviteAFriend")}
        </TextVYN>
        <TextVYN sub textAlign="center">
          {t("referralQRScreen.forEachFriend")}
        </TextVYN>
      </View>
    </Page>
  );
}

const styles = createStyles({
  body: { alignItems: "center", gap: 12, paddingTop: 24 },
  card: { alignItems: "center", gap: 12, borderRadius: 24, padding: 20, marginBottom: 12 },
});
