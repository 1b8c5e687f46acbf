/*
 * Offers the store's EVM chains in a sheet, without those of type cardano or polkadot, and hands
 * the chosen record to the caller.
 */
import { type Ref, useMemo } from "react";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { ChainSheet } from "~/features/tokens/ChainSheet";
import { useTranslation } from "~/i18n";
import { chainsEvmSelector } from "~/store/dashboard/selectors";

type ChainModalRefProps = {
  ref?: Ref<SheetHandle>;
  chainSelected?: ChainRecord;
  onChooseChain: (chain: ChainRecord) => void;
};

/** The chains on which somebody can bring a token. */
export function ChainModalRef({ ref, chainSelected, onChooseChain }: ChainModalRefProps) {
  const { t } = useTranslation();
  const all = useSelector(chainsEvmSelector);
  // A chain of any other type passes this filter. The memo keeps one array for as long as the
  // store's list is the same.
  const chains = useMemo(() => all.filter(({ type }) => type !== "cardano" && type !== "polkadot"), [all]);
  return (
    <ChainSheet
      ref={ref}
      title={t("addTokenScreen.chains")}
      search={t("addTokenScreen.chainSearch")}
      chains={chains}
      selected={chainSelected?.chainId}
      onSelect={onChooseChain}
    />
  );
}
