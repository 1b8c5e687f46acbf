import { Glyph, type GlyphProps } from "./Glyph";
import { AppIconGlyphs } from "./glyphs";

type AppIconProps = GlyphProps & { name: string };

const codes = new Map(AppIconGlyphs.icons.map(({ properties }) => [properties.name as string, properties.code]));

/** A symbol of the app's own set. A name that the set lacks leaves its room empty. */
export const AppIcon = ({ name, ...props }: AppIconProps) => <Glyph {...props} code={codes.get(name)} />;
