import { View } from "react-native";
import { useSelector } from "react-redux";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { chainConfigs } from "~/chains/catalogue/labels";
import { BigAmount } from "~/components/BigAmount";
import { Caution } from "~/components/Caution";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { Notice } from "~/components/Notice";
import { ScrollBox } from "~/components/ScrollBox";
import { SiteRow } from "~/components/SiteRow";
import { TextVYN } from "~/components/TextVYN";
import { formatNumberic } from "~/core/amounts";
import { getCheckSumAddress } from "~/core/evmAddress";
import { plainText } from "~/core/plainText";
import { useTranslation } from "~/i18n";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { AccountRow } from "../wallets/AccountRow";
import { inCoins } from "./amountText";
import type { Forecast } from "./forecast";
import type { Facts } from "./readRequest";
import { Allowances, Offers, Transfers } from "./TokenFacts";

const chainNames = new Map(
  [...CHAINS_SUPPORT_TESTNET, ...CHAINS_SUPPORT_MAINET].map(({ chainId, name }) => [chainId, name]),
);

/** How people know a chain. One that the wallet lacks has its number alone. */
export const chainName = (chainId: number) =>
  chainNames.get(chainId) ?? chainConfigs[chainId]?.providerParams[0]?.chainName ?? String(chainId);

type RequestFactsProps = {
  facts: Facts;
  /** In wei, for requests that cost a fee; "" when it is not known. */
  fee?: string;
  /** Not while the chain is still being asked. */
  isComplete?: boolean;
  /** A warning about the request, above its data. */
  notice?: Forecast["notice"] | "makeSureYouTrustThisSite";
};

/** What a dapp's request means: who asks, which account acts on which chain, what it transfers, and its fee. */
export function RequestFacts({ facts, fee, isComplete, notice }: RequestFactsProps) {
  const { t } = useTranslation();
  const { asker, chainId, kind, receiver, amount, transfers, found, message, length } = facts;
  const permissions = [...facts.permissions, ...(found?.approvals ?? [])];
  // Its address stands there already.
  const isToToken = [...transfers, ...permissions, ...(found?.losses ?? [])].some(
    ({ token }) => token?.toLowerCase() === receiver?.toLowerCase(),
  );
  const symbol = NATIVE_CURRENCY_BY_CHAIN_ID[chainId]?.symbol.toUpperCase() ?? "";
  // Of a call nobody reads the letters. In a text, something that matters may stand where it is not seen.
  const Remark = kind === "message" ? Caution : Notice;
  return (
    <>
      <SiteRow icon={asker.icon} name={asker.name && plainText(asker.name)} host={asker.host} />
      <Warnings facts={facts} />
      {notice && <Notice>{t(`wcRequestTransactionModal.${notice}`, { symbol })}</Notice>}
      {amount !== undefined && <BigAmount amount={inCoins(amount, chainId)} />}
      <Offers offers={facts.offers ?? []} chainId={chainId} />
      <Transfers transfers={transfers} chainId={chainId} />
      <Transfers transfers={found?.losses ?? []} chainId={chainId} label={t("dappRequest.taken")} />
      <Allowances permissions={permissions} chainId={chainId} />
      <Account address={facts.account} chainId={chainId} />
      {receiver && !isToToken && (
        <FullAddress label={t("browserScreen.to")} bold>
          {getCheckSumAddress(receiver, chainId)}
        </FullAddress>
      )}
      <View>
        <DetailRow quiet label={t("wcSessionDetailScreen.network")}>
          {chainName(chainId)}
        </DetailRow>
        {fee !== undefined && (
          <DetailRow quiet label={t("browserScreen.estimatedGasFee")}>
            {fee ? inCoins(fee, chainId, 6) : isComplete ? "–" : "…"}
          </DetailRow>
        )}
      </View>
      {length && <Remark>{t("dappRequest.middleLeftOut", { count: formatNumberic(String(length)) })}</Remark>}
      {/* The last, for it may be endless: whatever decides stands above it. */}
      {message && (
        <ScrollBox label={t(kind === "message" ? "browserScreen.message" : "browserScreen.data")}>
          <TextVYN typo="body" small>
            {message}
          </TextVYN>
        </ScrollBox>
      )}
    </>
  );
}

function Warnings({ facts: { asker, found, isSecond, isUnknown, isUnreadable, otherSite } }: { facts: Facts }) {
  const { t } = useTranslation();
  return (
    <>
      {asker.isProven === false && <Caution>{t("dappRequest.unprovenHost", { host: asker.host })}</Caution>}
      {isSecond && <Caution>{t("dappRequest.second")}</Caution>}
      {otherSite && <Caution>{t("dappRequest.otherSite", { host: otherSite })}</Caution>}
      {isUnknown && <Caution>{t("dappRequest.unknown")}</Caution>}
      {(isUnreadable || found?.isPartial) && <Caution>{t("dappRequest.unreadable")}</Caution>}
      {found?.exposed && <Caution>{t("dappRequest.exposed", { tokens: found.exposed.join(", ") })}</Caution>}
    </>
  );
}

function Account({ address, chainId }: { address: string; chainId: number }) {
  const { t } = useTranslation();
  const wallet = useSelector(mainWalletSelector);
  const name = wallet?.name || t("browserScreen.defaultWalletName");
  return <AccountRow name={name} address={getCheckSumAddress(address, chainId)} wallet={wallet?.address} />;
}
