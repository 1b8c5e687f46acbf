import { type Ref, useMemo } from "react";
import { useSelector } from "react-redux";
import { mapChainIdsToConfigs } from "~/chains/catalogue/lookups";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { MAINNET_SUPPORTED_CHAIN_IDS_V2, TESTNET_SUPPORTED_CHAIN_IDS } from "~/features/swap/swapChains";
import { ChainModalRef } from "~/features/tokens/ChainSheet";
import { useTranslation } from "~/i18n";
import { networkInAppSelector } from "~/store/config/selectors";

type SelectChainModalProps = {
  ref?: Ref<SheetHandle>;
  selectedChain: number;
  onSelect: (chainId: number) => void;
};

/** The chains on which there are markets. */
export function SelectChainModal({ ref, selectedChain, onSelect }: SelectChainModalProps) {
  const { t } = useTranslation();
  const network = useSelector(networkInAppSelector);
  const chains = useMemo(() => {
    const ids = network === "testnet" ? TESTNET_SUPPORTED_CHAIN_IDS : MAINNET_SUPPORTED_CHAIN_IDS_V2;
    const toRow = ({ chainId, title, shortName, tokenStandard }: ReturnType<typeof mapChainIdsToConfigs>[number]) => ({
      chainId,
      shortName,
      name: title,
      protocol: tokenStandard,
    });
    return mapChainIdsToConfigs([...ids]).map(toRow);
  }, [network]);
  return (
    <ChainModalRef
      ref={ref}
      title={t("evmSwapScreen.chains")}
      search={t("evmSwapScreen.chainSearch")}
      chains={chains}
      chainSelected={{ chainId: selectedChain }}
      onChooseChain={({ chainId }) => onSelect(chainId)}
    />
  );
}
