import { useEffect } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { Caution } from "~/components/Caution";
import { AppIcon } from "~/components/icons/AppIcon";
import { SiteRow } from "~/components/SiteRow";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatDisplayAddress } from "~/core/addresses";
import { chainName } from "~/features/dapps/RequestFacts";
import { plainText } from "~/features/dapps/readableText";
import type { ConnectQuestion, Yes } from "~/features/walletconnect/questions";
import { useTranslation } from "~/i18n";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { ChainLogo } from "../search/ChainLogo";

const permissions = [
  ["account_balance_wallet-round", "viewWalletBalanceActivity"],
  ["paid-round", "requestApprovalForTransaction"],
] as const;

type ConnectFactsProps = { question: ConnectQuestion; onReady: (yes: Omit<Yes, "key">) => void };

/** A dapp that wants to be connected: who it is, and each account that it gets. */
export function ConnectFacts({ question: { asker, accounts }, onReady }: ConnectFactsProps) {
  const { t } = useTranslation();
  const colors = useColors();
  const wallet = useSelector(mainWalletSelector);
  useEffect(() => onReady({}), [onReady]);

  return (
    <View style={styles.body}>
      <SiteRow icon={asker.icon} name={plainText(asker.name || asker.host)} host={asker.host} />
      <TextVYN textAlign="center">{t("wcRequestTransactionModal.wantToConnect")}</TextVYN>
      {asker.isProven === false && <Caution>{t("dappRequest.unprovenHost", { host: asker.host })}</Caution>}
      <View style={[styles.box, { backgroundColor: colors.setting_item_color }]}>
        {accounts.map(({ chainId, address }) => (
          <View key={`${chainId} ${address}`} style={styles.row}>
            <ChainLogo chain={{ chainId, symbol: "" }} />
            <View style={styles.words}>
              <TextVYN semiBold numberOfLines={1}>
                {chainName(chainId)}
              </TextVYN>
              <TextVYN typo="caption" sub numberOfLines={1}>
                {`${wallet?.name || t("browserScreen.defaultWalletName")} · ${formatDisplayAddress(address, 10)}`}
              </TextVYN>
            </View>
          </View>
        ))}
      </View>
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
    </View>
  );
}

const styles = createStyles({
  body: { gap: 16 },
  box: { borderRadius: 16, padding: 16, gap: 16 },
  row: { flexDirection: "row", alignItems: "center", gap: 12 },
  words: { flex: 1 },
});
