import type { ReactNode } from "react";
import { View } from "react-native";
import { TextVYN } from "~/components/TextVYN";

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={{ gap: 12 }}>
    <TextVYN typo="caption" semiBold sub textTransform="uppercase" role="heading">
      {title}
    </TextVYN>
    {children}
  </View>
);
