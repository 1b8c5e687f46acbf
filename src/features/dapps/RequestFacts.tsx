import type { ReactNode } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { NATIVE_CURRENCY_BY_CHAIN_ID } from "~/chains/catalogue/currencies";
import { chainConfigs } from "~/chains/catalogue/explorers";
import type { Permission, TokenTransfer } from "~/chains/evm/tokenCalls";
import { BigAmount } from "~/components/BigAmount";
import { Caution } from "~/components/Caution";
import { DetailRow } from "~/components/DetailRow";
import { FullAddress } from "~/components/FullAddress";
import { ScrollBox } from "~/components/ScrollBox";
import { SiteRow } from "~/components/SiteRow";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { formatBigNumber, formatNumberic, formatNumbericWithDecimals } from "~/core/amounts";
import { getCheckSumAddress } from "~/core/evmAddress";
import { plainText } from "~/core/plainText";
import { useTranslation } from "~/i18n";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { AccountRow } from "../avatars/AccountRow";
import type { Facts } from "./readRequest";
import { useToken } from "./useToken";

const chainNames = new Map(
  [...CHAINS_SUPPORT_TESTNET, ...CHAINS_SUPPORT_MAINET].map(({ chainId, name }) => [chainId, name]),
);

/** How people know a chain. One that the wallet lacks has its number alone. */
export const chainName = (chainId: number) =>
  chainNames.get(chainId) ?? chainConfigs[chainId]?.providerParams[0]?.chainName ?? String(chainId);

/** An amount in a chain's coin, given in its smallest units. */
function inCoins(units: string, chainId: number, places?: number) {
  const { symbol = "", decimals = 18 } = NATIVE_CURRENCY_BY_CHAIN_ID[chainId] ?? {};
  const amount = formatBigNumber(units, decimals);
  const text = places === undefined ? formatNumberic(amount) : formatNumbericWithDecimals(amount, places);
  const isTiny = text === "0" && units !== "0";
  return `${isTiny ? "< 0.000001" : text} ${symbol.toUpperCase()}`;
}

type RequestFactsProps = {
  facts: Facts;
  /** In wei, for what costs one; "" while nobody can tell. */
  fee?: string;
};

/** All that a dapp's request comes down to: who asks, which account acts on which chain, what leaves, and what it costs. */
export function RequestFacts({ facts, fee }: RequestFactsProps) {
  const { t } = useTranslation();
  const { asker, chainId, kind, receiver, amount, permissions, transfer, message } = facts;
  // Its address stands there already.
  const isToToken = [transfer, ...permissions].some((one) => one?.token.toLowerCase() === receiver?.toLowerCase());
  return (
    <>
      <SiteRow icon={asker.icon} name={asker.name && plainText(asker.name)} host={asker.host} />
      <Warnings facts={facts} />
      {amount !== undefined && <BigAmount amount={inCoins(amount, chainId)} />}
      {transfer && <Transfer transfer={transfer} chainId={chainId} />}
      {permissions.length > 0 && <Allowances permissions={permissions} chainId={chainId} />}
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
            {fee ? inCoins(fee, chainId, 6) : "–"}
          </DetailRow>
        )}
      </View>
      {/* The last, for it may be endless: whatever decides stands above it. */}
      {message && (
        <Scrolling label={t(kind === "message" ? "browserScreen.message" : "browserScreen.data")}>
          <TextVYN typo="body" small>
            {message}
          </TextVYN>
        </Scrolling>
      )}
    </>
  );
}

function Warnings({ facts: { asker, isUnreadable, otherSite } }: { facts: Facts }) {
  const { t } = useTranslation();
  return (
    <>
      {asker.isProven === false && <Caution>{t("dappRequest.unprovenHost", { host: asker.host })}</Caution>}
      {otherSite && <Caution>{t("dappRequest.otherSite", { host: otherSite })}</Caution>}
      {isUnreadable && <Caution>{t("dappRequest.unreadable")}</Caution>}
    </>
  );
}

function Account({ address, chainId }: { address: string; chainId: number }) {
  const { t } = useTranslation();
  const wallet = useSelector(mainWalletSelector);
  const name = wallet?.name || t("browserScreen.defaultWalletName");
  return <AccountRow name={name} address={getCheckSumAddress(address, chainId)} wallet={wallet?.address} />;
}

/** Until a token has said how it counts, its amount is a number of its smallest units: never fewer than there are. */
function useAmountText(chainId: number, token: string, units: string) {
  const { t } = useTranslation();
  const known = useToken(chainId, token);
  // Its name is its own claim, and may be a long story.
  const symbol = known ? plainText(known.symbol).slice(0, 12).toUpperCase() : "";
  if (units === "all") return `${t("revokeSmartContractScreen.unlimited")} ${symbol}`.trim();
  if (known === undefined) return "…";
  // Nobody counts in more places than this, unless to make an amount too small to read.
  const decimals = known && known.decimals <= 30 ? known.decimals : 0;
  return `${formatNumberic(formatBigNumber(units, decimals))} ${symbol}`.trim();
}

function Transfer({ transfer, chainId }: { transfer: TokenTransfer; chainId: number }) {
  const { t } = useTranslation();
  const { token, owner, receiver, amount } = transfer;
  return (
    <>
      <BigAmount amount={useAmountText(chainId, token, amount)} />
      <Addresses
        chainId={chainId}
        rows={[
          [t("dappRequest.token"), token],
          [t("wcRequestTransactionModal.from"), owner],
          [t("browserScreen.to"), receiver],
        ]}
      />
    </>
  );
}

type AllowanceProps = { permission: Permission; chainId: number };

const AllowedAmount = ({ permission: { token, amount }, chainId }: AllowanceProps) => (
  <BigAmount label={useTranslation().t("dappRequest.allowance")} amount={useAmountText(chainId, token, amount)} />
);

const AllowedToken = ({ permission: { token, amount }, chainId }: AllowanceProps) => (
  <FullAddress label={useAmountText(chainId, token, amount)}>{getCheckSumAddress(token, chainId)}</FullAddress>
);

/** Whose hands get into which pocket, and how deep. A message may open many pockets to the same hands. */
function Allowances({ permissions, chainId }: { permissions: Permission[]; chainId: number }) {
  const { t } = useTranslation();
  const [first, ...more] = [...permissions].sort((a, b) => Number(b.amount === "all") - Number(a.amount === "all"));
  if (!first) return null;
  return (
    <>
      <AllowedAmount permission={first} chainId={chainId} />
      <Addresses
        chainId={chainId}
        rows={[
          [t("dappRequest.token"), first.token],
          [t("revokeSmartContractScreen.allowanceTo"), first.spender],
        ]}
      />
      {more.length > 0 && (
        <Scrolling label={t("dappRequest.moreTokens", { count: String(more.length) })}>
          {more.map((permission, at) => (
            <AllowedToken key={at} permission={permission} chainId={chainId} />
          ))}
        </Scrolling>
      )}
    </>
  );
}

function Addresses({ chainId, rows }: { chainId: number; rows: [label: string, address?: string][] }) {
  const { setting_item_color } = useColors();
  return (
    <View style={[styles.box, { backgroundColor: setting_item_color }]}>
      {rows.map(
        ([label, address]) =>
          address && (
            <FullAddress key={label} label={label}>
              {getCheckSumAddress(address, chainId)}
            </FullAddress>
          ),
      )}
    </View>
  );
}

/** All of it, however long: it scrolls by itself, so that what stands below it stays in reach. */
const Scrolling = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.text}>
    <TextVYN sub>{label}</TextVYN>
    <ScrollBox>{children}</ScrollBox>
  </View>
);

const styles = createStyles({
  box: { borderRadius: 16, padding: 16, gap: 8 },
  text: { gap: 4 },
});
