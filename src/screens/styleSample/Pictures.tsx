/*
 * Shows the app's pictures in two sections: Pictures has samples of the image components followed
 * by every distinct bundled picture, and Glyphs draws both icon sets in full. The lists come from
 * the catalogues themselves, so a picture or glyph added there turns up here without a change. The
 * picture catalogue is nested and is flattened once, before anything is drawn.
 */
import loading from "~/assets/animations/loading.json";
import { Animation } from "~/components/Animation";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppIconGlyphs, type IoniconName, ioniconCodes } from "~/components/icons/glyphs";
import { Ionicon } from "~/components/icons/Ionicon";
import { AppImages, type Picture } from "~/components/images/appImages";
import { LinearGradientView } from "~/components/images/LinearGradientView";
import { VYNImage } from "~/components/images/VYNImage";
import { VYNImageBackground } from "~/components/images/VYNImageBackground";
import { VYNLoadingImage } from "~/components/images/VYNLoadingImage";
import { QRCode } from "~/components/QRCode";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { Section } from "./Section";

/**
 * A name leads to a picture or to a further group of names, to any depth; the function below calls
 * itself for each group.
 */
type Catalogue = { [name: string]: Picture | Catalogue };

/** A picture that has two names is shown once. */
const allPictures = (pictures: Catalogue): Picture[] => [
  ...new Set(
    Object.values(pictures).flatMap((entry) =>
      // The browser's bundler hands pictures out as records that know their address.
      typeof entry === "object" && !("uri" in entry) ? allPictures(entry) : [entry as Picture],
    ),
  ),
];
/**
 * Runs once, when the module loads. An object without "uri" counts as a group and is opened;
 * anything else is kept as a picture. For { a: 1, b: { c: 1, d: 2 } } the group gives [1, 2], the
 * flattened list is [1, 1, 2], and the Set leaves [1, 2]. Records are compared by identity, so two
 * equal but separate ones would both stay.
 */
const pictures = allPictures(AppImages as unknown as Catalogue);
const caption = "You sent";
const amount = "0.125 ETH";
const nftCount = "12 NFTs";
/**
 * Kept outside the component, so each render passes the same source object to the loading image,
 * which also gets a default picture.
 */
const nowhere = { uri: "" };

export function Pictures() {
  // Both texts on the gradient take the colour meant for text on buttons, not the normal text
  // colour.
  const { textButton } = useColors();
  return (
    <Section title="Pictures">
      <LinearGradientView>
        <TextVYN color={textButton} textAlign="center">
          {caption}
        </TextVYN>
        <TextVYN heading="h2" color={textButton} textAlign="center">
          {amount}
        </TextVYN>
      </LinearGradientView>
      <RowContainer gap={16} flexWrap="wrap">
        <QRCode value="0x71C7656EC7ab88b098defB751B7401B5f6d8976F" size={120} label="Address">
          <VYNImage source={AppImages.logo_transparent} style={{ width: 28, height: 28 }} />
        </QRCode>
        <Animation source={loading} loop style={{ width: 64, height: 64 }} />
        <VYNImageBackground source={AppImages.no_contact} style={{ width: 64, height: 64, justifyContent: "flex-end" }}>
          <TextVYN typo="caption" bold textAlign="center">
            {nftCount}
          </TextVYN>
        </VYNImageBackground>
        <VYNLoadingImage source={nowhere} defaultSource={AppImages.default} style={{ width: 64, height: 64 }} />
      </RowContainer>
      <RowContainer flexWrap="wrap" gap={8}>
        {pictures.map((picture, i) => (
          <VYNImage key={String(i)} source={picture} resizeMode="contain" style={{ width: 48, height: 48 }} />
        ))}
      </RowContainer>
    </Section>
  );
}

/**
 * The two sets are shaped differently: one is a list whose entries carry the name in their
 * properties, the other a record whose keys are the names. Object.keys returns plain strings, so
 * the cast restores the narrower name type.
 */
export function Glyphs() {
  const { text } = useColors();
  // Names are the React keys and must be unique within a set. The two lists are separate children,
  // so a name that occurs in both does not clash.
  return (
    <Section title="Symbols">
      <RowContainer flexWrap="wrap" gap={12}>
        {AppIconGlyphs.icons.map(({ properties: { name } }) => (
          <AppIcon key={name} name={name} color={text} />
        ))}
        {Object.keys(ioniconCodes).map((name) => (
          <Ionicon key={name} name={name as IoniconName} color={text} />
        ))}
      </RowContainer>
    </Section>
  );
}
