import { Glyph, type GlyphProps } from "./Glyph";
import { type IoniconName, ioniconCodes } from "./glyphs";

/** A symbol of the second set, by the name it has there. */
export const Ionicon = ({ name, ...props }: GlyphProps & { name: IoniconName }) => (
  <Glyph {...props} code={ioniconCodes[name]} />
);
