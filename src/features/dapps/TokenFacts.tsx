import { Fragment } from "react";
import { View } from "react-native";
import type { Permission, TokenPart } from "~/chains/evm/tokenCallData";
import { BigAmount } from "~/components/BigAmount";
import { Caution } from "~/components/Caution";
import { FullAddress } from "~/components/FullAddress";
import { ScrollBox } from "~/components/ScrollBox";
import { createStyles } from "~/components/styles";
import { useColors } from "~/components/useColors";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useTranslation } from "~/i18n";
import { usePartText } from "./amountText";
import type { Facts } from "./readRequest";

// What a request does with the account's tokens.

type PartProps = { part: TokenPart; chainId: number };

const Amount = ({ part, chainId, label }: PartProps & { label?: string }) => (
  <BigAmount label={label} amount={usePartText(part, chainId)} />
);

/** One of several tokens: the amount, and the receiver when they differ. */
function ListedPart({ part, chainId, receiver }: PartProps & { receiver?: string }) {
  const { t } = useTranslation();
  const label = usePartText(part, chainId);
  return (
    <>
      <FullAddress label={label}>{part.token ? getCheckSumAddress(part.token, chainId) : ""}</FullAddress>
      {receiver && <FullAddress label={t("browserScreen.to")}>{getCheckSumAddress(receiver, chainId)}</FullAddress>}
    </>
  );
}

type TransfersProps = Pick<Facts, "transfers" | "returns" | "isPricedLater" | "orders" | "chainId"> & {
  label?: string;
};

/** The tokens that are transferred, and their receivers. For a sale, also what is paid for them. */
export function Transfers({ transfers, returns, isPricedLater, orders = 0, chainId, label }: TransfersProps) {
  const { t } = useTranslation();
  const [first, ...more] = transfers;
  if (!first) return null;
  const { token, owner, receiver } = first;
  return (
    <>
      {orders > 1 && <Caution>{t("dappRequest.severalOrders", { count: String(orders) })}</Caution>}
      <Amount part={first} chainId={chainId} label={returns ? t("dappRequest.given") : label} />
      <Addresses
        chainId={chainId}
        rows={[
          [t("dappRequest.token"), token],
          [t("wcRequestTransactionModal.from"), owner],
          [t("browserScreen.to"), receiver],
        ]}
      />
      {more.length > 0 && (
        <ScrollBox label={t("dappRequest.moreTransfers", { count: String(more.length) })}>
          {more.map((part, at) => (
            <ListedPart
              key={at}
              part={part}
              chainId={chainId}
              receiver={part.receiver === receiver ? undefined : part.receiver}
            />
          ))}
        </ScrollBox>
      )}
      {returns?.map((part, at) => (
        <Fragment key={at}>
          <Amount part={part} chainId={chainId} label={t("dappRequest.returned")} />
          {/* Anybody can make a token and call it "USDT". */}
          <Addresses chainId={chainId} rows={[[t("dappRequest.token"), part.token]]} />
        </Fragment>
      ))}
      {isPricedLater && <Caution>{t("dappRequest.pricedLater")}</Caution>}
      {returns?.length === 0 && !isPricedLater && <Caution>{t("dappRequest.nothingReturned")}</Caution>}
    </>
  );
}

/** The approvals of a request: who may spend which tokens, and how many. */
export function Allowances({ permissions, chainId }: { permissions: Permission[]; chainId: number }) {
  const { t } = useTranslation();
  const [first, ...more] = [...permissions].sort((a, b) => Number(b.amount === "all") - Number(a.amount === "all"));
  if (!first) return null;
  return (
    <>
      <Amount part={first} chainId={chainId} label={t("dappRequest.allowance")} />
      <Addresses
        chainId={chainId}
        rows={[
          [t("dappRequest.token"), first.token],
          [t("revokeSmartContractScreen.allowanceTo"), first.spender],
        ]}
      />
      {more.length > 0 && (
        <ScrollBox label={t("dappRequest.moreTokens", { count: String(more.length) })}>
          {more.map((part, at) => (
            <ListedPart
              key={at}
              part={part}
              chainId={chainId}
              receiver={part.spender === first.spender ? undefined : part.spender}
            />
          ))}
        </ScrollBox>
      )}
    </>
  );
}

function Addresses({ chainId, rows }: { chainId: number; rows: [label: string, address?: string][] }) {
  const { setting_item_color } = useColors();
  if (!rows.some(([, address]) => address)) return null;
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

const styles = createStyles({ box: { borderRadius: 16, padding: 16, gap: 8 } });
