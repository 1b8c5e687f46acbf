/*
 * Shows a list with pull to refresh, loading of further pages and rows that swipe open, all on
 * made-up data. The rows are just the numbers from 1 to a count in local state; timers change that
 * count in place of a server. A second piece of state, shared by all rows, says which one is
 * swiped.
 */
import { useState } from "react";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { List } from "~/components/List";
import { SwipeableRowContainerRef } from "~/components/SwipeableRowContainerRef";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { ListFrame, Section } from "./Section";

const page = 20;
const remove = "Remove";

export function Rows() {
  const { mainBackground } = useColors();
  // Holds a single value for the whole list, so at most one row is named as swiped; undefined
  // means none. The list also gets it as extraData, because renderItem depends on it.
  const [swiped, setSwiped] = useState<number>();
  // Starts at 20 and grows to 40, then 60, as pages load. Row numbers are the keys, so the rows
  // already there keep theirs when the list grows.
  const [count, setCount] = useState(page);
  const [refreshing, setRefreshing] = useState(false);
  const [loadingMore, setLoadingMore] = useState(false);

  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => {
      // A refresh drops the added pages: from 60 rows the list goes back to 20.
      setCount(page);
      setRefreshing(false);
    }, 1000);
  };
  const loadMore = () => {
    setLoadingMore(true);
    setTimeout(() => {
      // The updater reads the count when the timer fires, not when loading began. If a refresh
      // sets it to 20 in between, this gives 40 and does not bring the old length back.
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
          extraData={swiped}
          renderItem={({ item }) => (
            <SwipeableRowContainerRef
              data={item}
              width={120}
              itemSwiped={swiped}
              setItemSwiped={setSwiped}
              renderRightComponet={
                <Button primary small>
                  {remove}
                </Button>
              }
            >
              <RowContainer padding={12} gap={12} backgroundColor={mainBackground}>
                <VYNImage source={AppImages.crypto.eth} style={{ width: 32, height: 32 }} />
                <TextVYN>{["Row", item].join(" ")}</TextVYN>
              </RowContainer>
            </SwipeableRowContainerRef>
          )}
        />
      </ListFrame>
    </Section>
  );
}
