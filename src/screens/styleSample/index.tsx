import { useState } from "react";
import { View } from "react-native";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, SSafeAreaView, SScrollView } from "~/components/containers";
import { createStyles } from "~/components/styles";
import { Blocks } from "./Blocks";
import { Buttons } from "./Buttons";
import { Fields } from "./Fields";
import { FullScreens } from "./FullScreens";
import { Layout } from "./Layout";
import { Glyphs, Pictures } from "./Pictures";
import { Popups } from "./Popups";
import { Rows } from "./Rows";
import { Switches } from "./Switches";
import { Texts } from "./Texts";
import { Tokens } from "./Tokens";

/** Every component of the kit on one screen, for the people who build the app. */
export default function GuideLineScreen() {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => setRefreshing(false), 1000);
  };
  return (
    <FlexContainer>
      <CommonHeader title="GuideLine" />
      <SSafeAreaView>
        <SScrollView onRefresh={refresh} refreshing={refreshing}>
          <View style={styles.column}>
            <Switches />
            <Texts />
            <Buttons />
            <Fields />
            <Blocks />
            <Popups />
            <FullScreens />
            <Layout />
            <Rows />
            <Tokens />
            <Pictures />
            <Glyphs />
          </View>
        </SScrollView>
      </SSafeAreaView>
    </FlexContainer>
  );
}

const styles = createStyles({ column: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 32 } });
