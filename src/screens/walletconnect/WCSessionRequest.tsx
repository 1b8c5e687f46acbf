/*
 * Asks the user whether a dapp may connect, and reports the answer through RequestPage. The
 * question takes one of two forms: a fixed list of accounts that is merely shown, or a single
 * address for which the user picks the chain. The chosen chain id lives in WCSessionRequest,
 * ChosenChain changes it, and the confirm handler passes it on. As long as a needed chain is
 * missing, RequestPage gets no confirm handler.
 */
import { useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { mapChainIdsToConfigs } from "~/chains/catalogue/lookups";
import { Caution } from "~/components/Caution";
import { AppIcon } from "~/components/icons/AppIcon";
import { Notice } from "~/components/Notice";
import { SiteRow } from "~/components/SiteRow";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { plainText } from "~/core/plainText";
import { chainName } from "~/features/dapps/RequestFacts";
import { ChainField } from "~/features/tokens/ChainField";
import { ChainLogo } from "~/features/tokens/ChainLogo";
import type { ListedChain } from "~/features/tokens/ChainSheet";
import type { ConnectQuestion } from "~/features/walletconnect/questions";
import { SUPPORTED_CHAIN_IDS } from "~/features/walletconnect/supportedChains";
import { AccountRow } from "~/features/wallets/AccountRow";
import { useTranslation } from "~/i18n";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { RequestPage, type RequestProps } from "./RequestPage";

/**
 * Built once, when the module loads, in the shape that ChainField takes: title becomes name and
 * tokenStandard becomes protocol.
 */
const offered: ListedChain[] = mapChainIdsToConfigs([...SUPPORTED_CHAIN_IDS]).map(
  ({ chainId, title, shortName, tokenStandard }) => ({ chainId, name: title, shortName, protocol: tokenStandard }),
);

/**
 * Pairs of an icon and the last part of a translation key. The icon doubles as the React key
 * below, so no two pairs may share one. The const assertion keeps the exact strings, from which
 * the full translation key is put together.
 */
const permissions = [
  ["account_balance_wallet-round", "viewWalletBalanceActivity"],
  ["paid-round", "requestApprovalForTransaction"],
] as const;

interface WCSessionRequestProps extends RequestProps<ConnectQuestion> {
  /** With the chain that was chosen, where there was a choice. */
  onSessionConnect: (chainId?: number) => void;
}

/** A dapp that wants to be connected: who it is, and each account that it gets. */
export function WCSessionRequest({ onSessionConnect, ...request }: WCSessionRequestProps) {
  const { t } = useTranslation();
  const colors = useColors();
  // Where there is a choice, it is the address to connect with, not a flag or a chain.
  const { asker, accounts, choice } = request.question;
  // Only the first render sets the starting value. With a choice and a first account on chain 56
  // it starts at 56; with a choice and no accounts it is undefined. Without a choice it stays
  // undefined, since nothing then calls setChainId.
  const [chainId, setChainId] = useState(choice ? accounts[0]?.chainId : undefined);
  // Without a choice there is nothing to pick, so confirming is possible at once and
  // onSessionConnect receives undefined.
  const isChosen = !choice || chainId !== undefined;

  // The caution needs isProven to be exactly false; an undefined value shows none.
  return (
    <RequestPage {...request} onConfirm={isChosen ? () => onSessionConnect(chainId) : undefined}>
      <SiteRow icon={asker.icon} name={plainText(asker.name || asker.host)} host={asker.host} />
      <TextVYN textAlign="center">{t("wcRequestTransactionModal.wantToConnect")}</TextVYN>
      {asker.isProven === false && <Caution>{t("dappRequest.unprovenHost", { host: asker.host })}</Caution>}
      {choice ? (
        <ChosenChain address={choice} chainId={chainId} onChange={setChainId} />
      ) : (
        <Accounts accounts={accounts} />
      )}
      <View style={styles.box}>
        {permissions.map(([icon, text]) => (
          <View key={icon} style={styles.row}>
            <AppIcon name={icon} size={24} color={colors.textSub} />
            <TextVYN sub flexShrink={1}>
              {t(`wcRequestTransactionModal.${text}`)}
            </TextVYN>
          </View>
        ))}
      </View>
    </RequestPage>
  );
}

/**
 * One address can occur on several chains, so the row key joins chain id and address.
 */
function Accounts({ accounts }: Pick<ConnectQuestion, "accounts">) {
  const { t } = useTranslation();
  const colors = useColors();
  const name = useSelector(mainWalletSelector)?.name || t("browserScreen.defaultWalletName");
  return (
    <View style={[styles.box, { backgroundColor: colors.setting_item_color }]}>
      {accounts.map(({ chainId, address }) => (
        <View key={`${chainId} ${address}`} style={styles.row}>
          <ChainLogo chain={{ chainId }} />
          <View style={styles.words}>
            <TextVYN semiBold numberOfLines={1}>
              {chainName(chainId)}
            </TextVYN>
            <TextVYN typo="caption" sub numberOfLines={1}>
              {`${name} · ${formatDisplayAddress(address, 10)}`}
            </TextVYN>
          </View>
        </View>
      ))}
    </View>
  );
}

type ChosenChainProps = { address: string; chainId: number | undefined; onChange: (chainId: number) => void };

/** Older dapps work on one chain at a time, and do not always say on which. */
function ChosenChain({ address, chainId, onChange }: ChosenChainProps) {
  const { t } = useTranslation();
  // Falls back to the default name when there is no main wallet and also when its name is empty.
  const name = useSelector(mainWalletSelector)?.name || t("browserScreen.defaultWalletName");
  // One that a dapp may propose, and that the list lacks.
  const chosen = chainId === undefined ? undefined : { chainId, name: chainName(chainId) };
  // A chain id found in offered yields the full entry, and any other id the bare pair of id and
  // name made above. The notice depends on the id alone: a proposed chain outside the list is
  // still shown as chosen, without the notice, and can be confirmed.
  return (
    <View style={styles.choice}>
      <ChainField
        chains={offered}
        chain={offered.find((chain) => chain.chainId === chainId) ?? chosen}
        onChange={(chain) => onChange(chain.chainId)}
      />
      {chainId === undefined && <Notice>{t("wcRequestTransactionModal.chainNotDetected")}</Notice>}
      <AccountRow name={name} address={address} />
    </View>
  );
}

const styles = createStyles({
  box: { borderRadius: 16, padding: 16, gap: 16 },
  row: { flexDirection: "row", alignItems: "center", gap: 12 },
  words: { flex: 1 },
  choice: { gap: 8 },
});
