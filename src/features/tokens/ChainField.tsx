/*
 * Shows the chosen chain as a pressable row and lets the user pick another in a sheet. The choice
 * itself is held by the parent: the row draws the `chain` it is given, and a pick in the sheet
 * goes straight to `onChange`. The row therefore changes only once the parent passes the new chain
 * back.
 */
import { useRef } from "react";
import { AppIcon } from "~/components/icons/AppIcon";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { ChainBadge } from "./ChainBadge";
import { ChainLogo } from "./ChainLogo";
import { ChainModalRef, type ListedChain } from "./ChainSheet";

/**
 * Generic, so that `onChange` gives the caller its own chain type back and not merely the few
 * fields that the list needs.
 */
type ChainFieldProps<Chain> = { chains: Chain[]; chain?: Chain; onChange: (chain: Chain) => void };

/** The chain of a token or NFT to import. A press opens the list of chains. */
export function ChainField<Chain extends ListedChain>({ chains, chain, onChange }: ChainFieldProps<Chain>) {
  const { t } = useTranslation();
  const colors = useColors();
  // Empty until the sheet has mounted, hence the optional call in `onPress`: a press before that
  // does nothing.
  const picker = useRef<SheetHandle>(null);
  return (
    <>
      <Touchable
        aria-label={`${t("addTokenScreen.titleChain")}: ${chain?.name ?? ""}`}
        onPress={() => picker.current?.showModal()}
        style={[styles.field, { borderColor: colors.blackGray }]}
      >
        <ChainLogo chain={chain} />
        <TextVYN semiBold flex={1} numberOfLines={1}>
          {chain?.name ?? t("addTokenScreen.titleChain")}
        </TextVYN>
        {chain && <ChainBadge chain={chain} />}
        <AppIcon name="chevron_right-round" size={24} color={colors.textSub} />
      </Touchable>
      <ChainModalRef
        ref={picker}
        title={t("addTokenScreen.chains")}
        search={t("addTokenScreen.chainSearch")}
        chains={chains}
        chainSelected={chain}
        onChooseChain={onChange}
      />
    </>
  );
}

const styles = createStyles({
  field: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    minHeight: 64,
    marginBottom: 16,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
  },
});
