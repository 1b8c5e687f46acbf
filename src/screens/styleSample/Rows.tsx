import { useState } from "react";
import { RowContainer } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { List } from "~/components/List";
import { TextVYN } from "~/components/TextVYN";
import { ListFrame, Section } from "./Section";

const page = 20;

export function Rows() {
  const [count, setCount] = useState(page);
  const [refreshing, setRefreshing] = useState(false);
  const [loadingMore, setLoadingMore] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => {
      setCount(page);
      setRefreshing(false);
    }, 1000);
  };
  const loadMore = () => {
    setLoadingMore(true);
    setTimeout(() => {
      setCount((now) => now + page);
      setLoadingMore(false);
    }, 500);
  };

  return (
    <Section title="List">
      <ListFrame>
        <List
          data={Array.from({ length: count }, (_, i) => i + 1)}
          keyExtractor={String}
          onRefresh={refresh}
          refreshing={refreshing}
          onLoadMore={loadMore}
          loadingMore={loadingMore}
          renderItem={({ item }) => (
            <RowContainer padding={12} gap={12}>
              <VYNImage source={AppImages.crypto.eth} style={{ width: 32, height: 32 }} />
              <TextVYN>{["Row", item].join(" ")}</TextVYN>
            </RowContainer>
          )}
        />
      </ListFrame>
    </Section>
  );
}
