import type { ReactNode } from "react";
import { View } from "react-native";
import { RowContainer } from "~/components/containers";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={{ gap: 12 }}>
    <TextVYN typo="caption" semiBold sub textTransform="uppercase" role="heading">
      {title}
    </TextVYN>
    {children}
  </View>
);

/** A list scrolls by itself: here it has a window of its own within the page. */
export const ListFrame = ({ children }: { children: ReactNode }) => (
  <RowContainer
    height={280}
    alignItems="stretch"
    borderColor={useColors().seperator}
    borderWidth={1}
    borderRadius={16}
    overflow="hidden"
  >
    {children}
  </RowContainer>
);
