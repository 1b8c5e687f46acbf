/*
 * Shows the parts that frame a screen: a header, separators of each width, a bottom bar, and a
 * block that keeps its light look. The first parts sit together in a bordered frame, like a small
 * screen; the light block has the same frame around it.
 */
import { View } from "react-native";
import { Button } from "~/components/Button";
import { CommonHeader } from "~/components/CommonHeader";
import { BottomWrapper, NoFlexContainer, RowContainer, SeparatorHorizontal } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { LightLook } from "~/components/LightLook";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { Section } from "./Section";

/**
 * Each name serves twice: as the caption, and as the name of a prop that is switched on. For "md"
 * the computed key gives { md: true }, which is spread onto the separator, so a name here must be
 * one of its props.
 */
const gaps = ["sm", "md", "lg", "slg"] as const;
/**
 * Long on purpose for a header, where it has to share the width with the icon on the right.
 */
const walletName = "Ví tiết kiệm của gia đình Nguyễn";
const always = "Light in every theme";
const done = "Done";

export function Layout() {
  const colors = useColors();
  // The border colour comes from the theme and so cannot live in the static styles. It is read
  // here, outside LightLook, so both frames get the same border colour even where the look inside
  // differs.
  const frame = [styles.frame, { borderColor: colors.seperator }];
  return (
    <Section title="Layout">
      <View style={frame}>
        <CommonHeader textLeft={walletName} right={<AppIcon name="settings-round" color={colors.text} />} />
        <RowContainer justifyContent="center" paddingTop={24}>
          {gaps.map((gap) => (
            <RowContainer key={gap}>
              <TextVYN typo="caption" sub>
                {gap}
              </TextVYN>
              <SeparatorHorizontal {...{ [gap]: true }} height={2} backgroundColor={colors.primary} />
            </RowContainer>
          ))}
        </RowContainer>
        <BottomWrapper paddingHorizontal={16}>
          <Button block primary>
            {done}
          </Button>
        </BottomWrapper>
      </View>
      <LightLook>
        <NoFlexContainer backgroundColor="white" alignItems="center" padding={16} style={frame}>
          <TextVYN>{always}</TextVYN>
        </NoFlexContainer>
      </LightLook>
    </Section>
  );
}

/**
 * Hiding the overflow clips the header and the bottom bar to the rounded corners of 16.
 */
const styles = createStyles({ frame: { borderRadius: 16, borderWidth: 1, overflow: "hidden" } });
