import { TextVYN } from "~/components/TextVYN";
import { capitalizeFirstLetter } from "~/core/texts";
import { ChainBadge, shortNameOf } from "./ChainBadge";

interface TitledAsset {
  /** Empty for a chain's own coin, which goes by the chain's name. */
  address?: string;
  name?: string;
  symbol: string;
  chain?: { chainId: number; name: string; protocol?: string };
}

const nameOf = ({ address, name, symbol, chain }: TitledAsset) =>
  address ? capitalizeFirstLetter(name ?? "") || symbol.toUpperCase() : capitalizeFirstLetter(chain?.name ?? " ");

/** Heads a screen about one coin or token: its name, and on which chain it is. */
export const AssetTitle = ({ asset }: { asset: TitledAsset }) => (
  <>
    {/* Smaller than other headers, so that the chains' names fit beside the badge. */}
    <TextVYN bold numberOfLines={1} flexShrink={1} role="heading">
      {nameOf(asset)}
    </TextVYN>
    <TextVYN bold flexShrink={0}>
      {"\u00a0-\u00a0"}
    </TextVYN>
    <ChainBadge chain={asset.chain} large />
    {/* Many chains share a badge, and have a token of the same name. */}
    {asset.address && asset.chain && (
      <TextVYN
        typo="body"
        small
        sub
        numberOfLines={1}
        flexShrink={0}
      >{`\u00a0\u00a0${shortNameOf(asset.chain)}`}</TextVYN>
    )}
  </>
);
