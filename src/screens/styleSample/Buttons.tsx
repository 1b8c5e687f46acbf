/*
 * Draws a table of button looks as one wrapping row, so that combinations of props can be compared
 * side by side. Adding a look means adding an entry to the table; the component only maps over it.
 */
import { Button, type ButtonProps } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { Section } from "./Section";

/**
 * Each entry is the label and the props that are spread onto Button. The round one has no label,
 * only an icon, so its aria-label is what a screen reader can say.
 */
const buttons: [label: string | undefined, look: ButtonProps][] = [
  ["Button", { primary: true, icon: "ios-copy" }],
  ["Button", { primary: true, small: true, block: true, icon: "ios-copy" }],
  ["Button", { primary: true, small: true, disabled: true }],
  ["Button", { primary: true, transparent: true, disabled: true, icon: "ios-copy" }],
  [undefined, { primary: true, rounded: true, icon: "ios-copy", "aria-label": "Copy" }],
  ["Second", { second: true }],
  ["Outline", { outline: true }],
  ["Third", { third: true, transparent: true }],
  ["Transparent", { transparent: true }],
  ["Loading", { primary: true, loading: true, disabled: true }],
  ["Cancel", { outline: true, half: true }],
  ["Confirm", { primary: true, half: true }],
];

/**
 * Four entries share the label "Button", so the index is the key; that holds because the table
 * never changes order.
 */
export const Buttons = () => (
  <Section title="Buttons">
    <RowContainer flexWrap="wrap" justifyContent="space-between" rowGap={12}>
      {buttons.map(([label, look], i) => (
        <Button key={String(i)} {...look}>
          {label}
        </Button>
      ))}
    </RowContainer>
  </Section>
);
