import { isValidElement, type ReactElement } from "react";
import { Image, View } from "react-native";
import { Button } from "./Button";
import type { Picture } from "./images/appImages";
import { createStyles } from "./styles";
import { TextVYN } from "./TextVYN";

type EmptyStateProps = {
  /** A picture of the catalogue, or a glyph. */
  picture?: Picture | ReactElement;
  children: string;
  /** The way out. */
  action?: { label: string; onPress: () => void };
};

/** In the place of a list that has nothing to show. */
export const EmptyState = ({ picture, children, action }: EmptyStateProps) => (
  <View style={styles.block}>
    {isValidElement(picture)
      ? picture
      : picture !== undefined && <Image source={picture} style={styles.picture} resizeMode="contain" />}
    <TextVYN sub textAlign="center">
      {children}
    </TextVYN>
    {action && (
      <Button primary onClick={action.onPress}>
        {action.label}
      </Button>
    )}
  </View>
);

const styles = createStyles({
  block: {
    flexGrow: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: 20,
    paddingHorizontal: 32,
    paddingVertical: 32,
  },
  picture: { width: 200, height: 160 },
});
