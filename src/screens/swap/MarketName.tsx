import { getNameByTypeAggregator } from "~/chains/catalogue/swapMarkets";
import { RowContainer } from "~/components/containers";
import { TextVYN } from "~/components/TextVYN";
import type { SwapQuote } from "~/features/swap/types";
import { CoinPicture } from "~/features/tokens/CoinPicture";

/** The market that a route belongs to. */
export function MarketName({ route }: { route: SwapQuote }) {
  const name = getNameByTypeAggregator(route.type) ?? "";
  return (
    <RowContainer gap={6} flexShrink={1}>
      <CoinPicture source={{ uri: route.logo }} ticker={name.slice(0, 1)} size={24} />
      <TextVYN semiBold numberOfLines={1} flexShrink={1}>
        {name}
      </TextVYN>
    </RowContainer>
  );
}
