/*
 * Heads a chain in both the token list and the NFT list, with the address to copy, the arrow that
 * folds, and a notice when the chain is among the unreachable ones. Whether it is open belongs to
 * the list, which passes isOpen and takes the press through onFold. The wallet and the chain's
 * state come from the store, so the lists need not pass them.
 */
import { memo } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { balanceKeys } from "~/chains/catalogue/nodes";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { AppIcon } from "~/components/icons/AppIcon";
import { Notice } from "~/components/Notice";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { requireBackup } from "~/features/backup/requireBackup";
import { ChainBadge } from "~/features/tokens/ChainBadge";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import type { DashboardHeaderRow } from "~/store/dashboard/dashboard";
import { unreachableChainsSelector } from "~/store/dashboard/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";

type ChainHeaderProps = {
  /**
   * Without chainRPC, so that the NFT list can build one from just an id and two names.
   */
  chain: Omit<DashboardHeaderRow, "chainRPC">;
  isOpen: boolean;
  onFold: () => void;
  /** Below it stand no balances that could be old. */
  hasNoFigures?: boolean;
};

/** Heads what one has on a chain: what it is, one's address there, and whether its figures are old. */
export const ChainHeader = memo(function ChainHeader({ chain, isOpen, onFold, hasNoFigures }: ChainHeaderProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const address = getWalletAddress(chain.chainId, useSelector(mainWalletSelector)) ?? "";
  // The selector has to stand before hasNoFigures: the other way round, && would skip the hook
  // whenever hasNoFigures is set.
  const isUnreachable = useSelector(unreachableChainsSelector).includes(chain.chainId) && !hasNoFigures;
  // Tests for the key alone, whatever is stored under it. With an entry the notice says that the
  // chain is not answering, without one that it never has.
  const isKnown = useSelector((state: RootState) => chain.chainId in state.chain.balanceChains);

  const copy = () => {
    // A falsy answer ends it here: no toast and no copied address.
    if (!requireBackup()) return;
    showToast({ type: "success", text2: t("receiveTokenScreen.copied"), position: "bottom" });
    clipboard.write(address);
  };

  // Retrying fetches the balance of this chain alone, not of the others.
  return (
    <View style={styles.section}>
      <View style={styles.row}>
        <ChainBadge chain={chain} />
        <Touchable aria-label={`${t("receiveTokenScreen.copy")}: ${chain.name}`} onPress={copy} style={styles.address}>
          <TextVYN typo="caption" large sub numberOfLines={1}>
            {`\u00a0-\u00a0${formatDisplayAddress(address)}\u00a0-\u00a0`}
          </TextVYN>
          <AppIcon name="content_copy-outlined" size={14} color={colors.textSub} />
        </Touchable>
        <Touchable aria-label={chain.name} aria-expanded={isOpen} small onPress={onFold} style={styles.fold}>
          <AppIcon name={isOpen ? "arrow_drop_down-round" : "arrow_drop_up-round"} size={24} color={colors.textSub} />
        </Touchable>
      </View>
      {isUnreachable && (
        <Notice onRetry={() => staticDispatch(getBalanceChain(chain.chainId))} needs={balanceKeys[chain.chainId]}>
          {t(`dashboardScreen.${isKnown ? "chainNotAnswering" : "chainNeverAnswered"}`)}
        </Notice>
      )}
    </View>
  );
});

/**
 * The address's margin of -12 takes 24 off the height it adds to the row, so its touch area can be
 * taller than the text without stretching the row.
 */
const styles = createStyles({
  section: { paddingHorizontal: 16, paddingTop: 16 },
  row: { flexDirection: "row", alignItems: "center", minHeight: 32 },
  address: { flexDirection: "row", alignItems: "center", flexShrink: 1, marginVertical: -12 },
  // Not over the symbol that copies the address.
  fold: { flex: 1, paddingLeft: 0, marginLeft: 0, alignItems: "flex-end", justifyContent: "center" },
});
