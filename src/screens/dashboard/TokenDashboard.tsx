import { type ReactElement, useCallback, useMemo, useRef, useState } from "react";
import { LayoutAnimation, View } from "react-native";
import { useSelector } from "react-redux";
import { List, type ListRef } from "~/components/List";
import { readState } from "~/store/access";
import { dashboardCellSelector, dashboardKeysSelector } from "~/store/dashboard/selectors";
import { AssetRow } from "./AssetRow";
import { ChainHeader } from "./ChainHeader";

type TokenDashboardProps = {
  /** What scrolls away above the rows. */
  header: ReactElement;
  /** What stays at the top once it is scrolled up to there. */
  tabs?: ReactElement;
  refreshing: boolean;
  onRefresh: () => void;
};

const TABS = "tabs";
const FIRST = [0];

/** The chain that a row opens, if it opens one. What kind of row a key stands for never changes. */
function chainOf(key: string) {
  const cell = dashboardCellSelector(readState(), key);
  return cell && "chainRPC" in cell ? cell : undefined;
}

/** What the main wallet holds, chain by chain. The rows read their own figures: here are only their keys. */
export function TokenDashboard({ header, tabs, refreshing, onRefresh }: TokenDashboardProps) {
  const keys = useSelector(dashboardKeysSelector);
  const [folded, setFolded] = useState<readonly string[]>([]);
  const [swiped, setSwiped] = useState<string>();
  const list = useRef<ListRef<string>>(null);

  const shown = useMemo(() => {
    let isOpen = true;
    return keys.filter((key) => {
      if (!chainOf(key)) return isOpen;
      isOpen = !folded.includes(key);
      return true;
    });
  }, [keys, folded]);

  const moveGently = useCallback(() => {
    list.current?.prepareForLayoutAnimationRender();
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
  }, []);

  const fold = (key: string) => {
    moveGently();
    setFolded(folded.includes(key) ? folded.filter((other) => other !== key) : [...folded, key]);
  };

  return (
    <List
      ref={list}
      data={tabs ? [TABS, ...shown] : shown}
      stickyHeaderIndices={tabs && FIRST}
      extraData={swiped}
      keyExtractor={(key) => key}
      getItemType={(key) => (key === TABS ? key : chainOf(key) ? "chain" : "asset")}
      renderItem={({ item: key }) => {
        if (tabs && key === TABS) return tabs;
        const chain = chainOf(key);
        if (!chain) return <AssetRow id={key} swiped={swiped} onSwipe={setSwiped} onRemove={moveGently} />;
        return <ChainHeader chain={chain} isOpen={!folded.includes(key)} onFold={() => fold(key)} />;
      }}
      ListHeaderComponent={header}
      ListFooterComponent={<View style={{ height: folded.length ? 100 : 16 }} />}
      showsVerticalScrollIndicator={false}
      refreshing={refreshing}
      onRefresh={onRefresh}
    />
  );
}
