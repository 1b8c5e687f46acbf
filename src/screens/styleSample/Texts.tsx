import { View } from "react-native";
import { RowContainer } from "~/components/containers";
import { TextVYN, type TextVYNProps } from "~/components/TextVYN";
import { Section } from "./Section";

const pairs: [left: string, look: TextVYNProps, right: string, look?: TextVYNProps][] = [
  ["Title 18", { typo: "title", large: true, bold: true }, "Be Vietnam - Bold", { typo: "title", large: true }],
  ["Title 18", { typo: "title" }, "Be Vietnam - Bold"],
  ["Heading", { typo: "heading" }, "BeVietnam - bold"],
  ["Body 14", { typo: "body", medium: true }, "Be Vietnam Medium"],
  ["Caption 12", { typo: "caption", bold: true }, "Be Vietnam Regular", { typo: "caption", medium: true }],
  ["Title 18", { typo: "caption" }, "Be Vietnam - Bold"],
];
const headings = ["h1", "h2", "h3", "h4", "h5", "h6"] as const;
const tones: [name: string, look: TextVYNProps][] = [
  ["Secondary", { sub: true }],
  ["Error", { danger: true }],
  ["Success", { success: true }],
  ["Accent", { accented: true }],
  ["Underlined", { underline: true }],
];
const address = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
const sentence = "Số dư khả dụng: ";
const amount = "1,234.56 USDT";

export const Texts = () => (
  <Section title="Texts">
    {pairs.map(([left, look, right, rightLook = look], i) => (
      <RowContainer key={String(i)} justifyContent="space-between">
        {/* The caption's sample carries a second one in the same line. */}
        <TextVYN {...look}>
          {left}
          {look.typo === "caption" && look.bold && <TextVYN {...rightLook}>{[" ", right]}</TextVYN>}
        </TextVYN>
        <TextVYN {...rightLook}>{right}</TextVYN>
      </RowContainer>
    ))}
    <RowContainer gap={12} alignItems="baseline" flexWrap="wrap">
      {headings.map((level) => (
        <TextVYN key={level} heading={level}>
          {level}
        </TextVYN>
      ))}
    </RowContainer>
    <RowContainer gap={12} flexWrap="wrap">
      {tones.map(([name, look]) => (
        <TextVYN key={name} {...look}>
          {name}
        </TextVYN>
      ))}
    </RowContainer>
    <TextVYN>
      {sentence}
      <TextVYN bold>{amount}</TextVYN>
    </TextVYN>
    <View style={{ width: 180 }}>
      <TextVYN numberOfLines={1} ellipsizeMode="middle">
        {address}
      </TextVYN>
    </View>
  </Section>
);
