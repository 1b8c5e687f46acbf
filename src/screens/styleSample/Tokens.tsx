import { RowContainer } from "~/components/containers";
import { List } from "~/components/List";
import { TextVYN } from "~/components/TextVYN";
import { TokenPicture } from "~/features/tokens/TokenPicture";
import { useTokenListMultiChains } from "~/features/tokens/tokensOfChain";
import { ListFrame, Section } from "./Section";

const everyChain: number[] = [];

export function Tokens() {
  const { tokenList } = useTokenListMultiChains(everyChain);
  return (
    <Section title="Tokens">
      <ListFrame>
        <List
          data={tokenList}
          keyExtractor={({ address }) => address}
          renderItem={({ item }) => (
            <RowContainer paddingHorizontal={12} paddingVertical={8} gap={12}>
              <TokenPicture token={item} size={36} />
              <TextVYN semiBold numberOfLines={1} flexShrink={0}>
                {item.symbol}
              </TextVYN>
              <TextVYN sub numberOfLines={1} flexShrink={1}>
                {item.name}
              </TextVYN>
            </RowContainer>
          )}
        />
      </ListFrame>
    </Section>
  );
}
