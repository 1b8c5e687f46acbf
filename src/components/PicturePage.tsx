import { isValidElement, type ReactElement, type ReactNode } from "react";
import { Image, View } from "react-native";
import { FlexContainer, SSafeAreaView } from "./containers";
import type { Picture } from "./images/appImages";
import { StatusBarVYN } from "./StatusBarVYN";
import { COLUMN, createStyles, MARGIN } from "./styles";
import { TextVYN } from "./TextVYN";

type PicturePageProps = {
  header?: ReactElement;
  /** A picture of the catalogue, or something that moves. */
  picture: Picture | ReactElement;
  title: string;
  text?: string;
  /** The buttons at the foot. */
  children?: ReactNode;
};

/** A moment of the app's life in one picture, with what follows from it. */
export const PicturePage = ({ header, picture, title, text, children }: PicturePageProps) => (
  <FlexContainer>
    {/* A header makes room for the status bar by itself. */}
    <SSafeAreaView edges={header ? ["bottom"] : ["top", "bottom"]}>
      {header ?? <StatusBarVYN />}
      <View style={styles.middle} aria-live="polite">
        {isValidElement(picture) ? picture : <Image source={picture} style={styles.picture} resizeMode="contain" />}
        <TextVYN heading="h4" bold textAlign="center" role="heading" marginTop={24}>
          {title}
        </TextVYN>
        {text && (
          <TextVYN sub textAlign="center" marginTop={12}>
            {text}
          </TextVYN>
        )}
      </View>
      <View style={styles.footer}>{children}</View>
    </SSafeAreaView>
  </FlexContainer>
);

const styles = createStyles({
  middle: { flex: 1, alignItems: "center", justifyContent: "center", paddingHorizontal: 24 },
  // Gives way on small screens: the words and the buttons stay whole.
  picture: { width: 280, height: 280, flexShrink: 1 },
  footer: { ...COLUMN, minHeight: 120, justifyContent: "flex-end", gap: 8, paddingHorizontal: MARGIN },
});
