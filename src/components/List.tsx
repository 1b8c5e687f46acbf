import { FlashList, type FlashListProps, type FlashListRef } from "@shopify/flash-list";
import { type Ref, useLayoutEffect, useMemo, useRef } from "react";
import { ActivityIndicator, StyleSheet, View, type ViewProps } from "react-native";
import type { RefreshProps } from "./refresh";
import { StickyRow, StickyRows } from "./StickyRow";
import { COLUMN } from "./styles";
import { useColors } from "./useColors";
import { useRefresh } from "./useRefresh";
import { listRow, useRowOrder } from "./useRowOrder";
import { WhileLaidOut } from "./WhileLaidOut";

export type ListRef<T> = FlashListRef<T>;

type ListProps<T> = Omit<FlashListProps<T>, "onRefresh" | "refreshing" | "refreshControl" | "onEndReached"> &
  RefreshProps & {
    ref?: Ref<ListRef<T>>;
    /** Called when the end of the list comes near, unless more is on its way already. */
    onLoadMore?: () => void;
    loadingMore?: boolean;
  };

/**
 * A browser tells of a row's new size a moment later. By then the row may have gone, and the list would stumble over a
 * place that it no longer has.
 */
function Cell({ onLayout, ...props }: ViewProps & { ref?: Ref<View> }) {
  const listener = useRef(onLayout);
  useLayoutEffect(() => {
    listener.current = onLayout;
    return () => {
      listener.current = undefined;
    };
  }, [onLayout]);
  return <View {...props} {...listRow} onLayout={(event) => listener.current?.(event)} />;
}

function useStickyRows<T>({ renderItem, stickyHeaderIndices: sticky }: Partial<FlashListProps<T>>) {
  return useMemo<typeof renderItem>(() => {
    if (!renderItem || !sticky) return renderItem;
    return (row) =>
      sticky.includes(row.index) ? (
        <StickyRow isCopy={row.target === "StickyHeader"}>{renderItem(row)}</StickyRow>
      ) : (
        renderItem(row)
      );
  }, [renderItem, sticky]);
}

/** A list that mounts only the rows in view. Pulling it down and reaching its end work on phones and in browsers. */
export function List<T>({ onRefresh, refreshing, onLoadMore, loadingMore, ...props }: ListProps<T>) {
  const { keyExtractor, getItemType } = props;
  const { textSub } = useColors();
  const { refreshControl, around } = useRefresh({ onRefresh, refreshing });
  useRowOrder();
  const more = onLoadMore && !loadingMore && props.data?.length ? onLoadMore : undefined;

  const renderItem = useStickyRows(props);
  return around(
    <WhileLaidOut>
      <StickyRows>
        <FlashList
          ListFooterComponent={loadingMore ? <ActivityIndicator color={textSub} style={styles.more} /> : undefined}
          onEndReachedThreshold={0.5}
          CellRendererComponent={Cell}
          {...props}
          renderItem={renderItem}
          contentContainerStyle={[COLUMN, props.contentContainerStyle]}
          // Right after many rows have gone, the list still asks about the places where they were.
          keyExtractor={keyExtractor && ((item: T, at) => (item === undefined ? `gone-${at}` : keyExtractor(item, at)))}
          getItemType={getItemType && ((item: T, at) => (item === undefined ? "gone" : getItemType(item, at)))}
          refreshControl={refreshControl}
          onEndReached={more}
        />
      </StickyRows>
    </WhileLaidOut>,
  );
}

const styles = StyleSheet.create({ more: { padding: 16 } });
