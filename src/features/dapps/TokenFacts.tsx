import { Fragment, type ReactNode } from "react";
import { View } from "react-native";
import type { Permission, TokenPart, TokenTransfer } from "~/chains/evm/tokenCallData";
import { BigAmount } from "~/components/BigAmount";
import { Caution } from "~/components/Caution";
import { FullAddress } from "~/components/FullAddress";
import { ScrollBox } from "~/components/ScrollBox";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useTranslation } from "~/i18n";
import { usePartText, usePartTexts } from "./amountText";
import type { Offer } from "./permits";
import type { Facts } from "./readRequest";

// What a request does with the account's tokens.

type PartProps = { part: TokenPart; chainId: number; label?: string };

function Amount({ part, chainId, label, note }: PartProps & { note?: string }) {
  const [amount, collection] = usePartTexts(part, chainId);
  const notes = [collection, note].filter(Boolean);
  return <BigAmount label={label} amount={amount} note={notes.length ? notes.join(" · ") : undefined} />;
}

type Part = TokenPart & Partial<Pick<TokenTransfer & Permission, "receiver" | "spender">>;
type ListProps = { first?: Part; chainId: number };

/** One of several tokens: the amount, and what is not the same as with `first`. */
function ListedPart({ part, first, chainId, label }: ListProps & { part: Part; label?: string }) {
  const { t } = useTranslation();
  const amount = usePartText(part, chainId);
  const text = label ? `${label} ${amount}` : amount;
  const receiver = part.receiver ?? part.spender;
  return (
    <>
      {part.token && part.token !== first?.token ? (
        <FullAddress label={text}>{getCheckSumAddress(part.token, chainId)}</FullAddress>
      ) : (
        <TextVYN sub={Boolean(label)}>{text}</TextVYN>
      )}
      {receiver && receiver !== (first?.receiver ?? first?.spender) && (
        <FullAddress label={t("browserScreen.to")}>{getCheckSumAddress(receiver, chainId)}</FullAddress>
      )}
    </>
  );
}

/** All behind the first one, however many these are. */
const MoreParts = ({ parts, label, ...place }: ListProps & { parts: Part[]; label: string }) =>
  parts.length > 0 && (
    <ScrollBox label={label}>
      {parts.map((part, at) => (
        <ListedPart key={at} part={part} {...place} />
      ))}
    </ScrollBox>
  );

type TransfersProps = Pick<Facts, "transfers" | "chainId"> & { label?: string };

/** The tokens that are transferred, and their receivers. */
export function Transfers({ transfers, chainId, label }: TransfersProps) {
  const { t } = useTranslation();
  const [first, ...more] = transfers;
  if (!first) return null;
  const { token, owner, receiver } = first;
  return (
    <>
      <Amount part={first} chainId={chainId} label={label} />
      <Addresses
        chainId={chainId}
        rows={[
          [t("dappRequest.token"), token],
          [t("wcRequestTransactionModal.from"), owner],
          [t("browserScreen.to"), receiver],
        ]}
      />
      <MoreParts
        parts={more}
        first={first}
        chainId={chainId}
        label={t("dappRequest.moreTransfers", { count: String(more.length) })}
      />
    </>
  );
}

/** For an offer that names no price. */
function PriceCaution({ offer: { returned, isPricedLater } }: { offer: Offer }) {
  const { t } = useTranslation();
  if (isPricedLater) return <Caution>{t("dappRequest.pricedLater")}</Caution>;
  return returned.length ? null : <Caution>{t("dappRequest.nothingReturned")}</Caution>;
}

/** What is offered, and what is paid for it: that stands above all that may be long. */
export function Offers({ offers, chainId }: { offers: Offer[]; chainId: number }) {
  const { t } = useTranslation();
  const [first, ...others] = offers;
  const [piece, ...more] = first?.given ?? [];
  if (!first || !piece) return null;
  const countText = (rest: unknown[]) => t("dappRequest.moreTransfers", { count: String(rest.length) });
  return (
    <>
      {others.length > 0 && <Caution>{t("dappRequest.severalOrders", { count: String(offers.length) })}</Caution>}
      <Amount
        part={piece}
        chainId={chainId}
        label={t("dappRequest.given")}
        note={more.length ? countText(more) : undefined}
      />
      {first.returned.map((part, at) => (
        <Amount key={at} part={part} chainId={chainId} label={t("dappRequest.returned")} />
      ))}
      <PriceCaution offer={first} />
      {/* Anybody can make a token and call it "USDT". */}
      <Box>
        {[piece, ...first.returned].map(
          (part, at) => part.token && <ListedPart key={at} part={part} chainId={chainId} />,
        )}
      </Box>
      <MoreParts parts={more} first={piece} chainId={chainId} label={t("dappRequest.given")} />
      {others.length > 0 && (
        <ScrollBox label={countText(others)}>
          {others.map((offer, at) => (
            <Fragment key={at}>
              {offer.given.map((part, place) => (
                <ListedPart key={place} part={part} first={piece} chainId={chainId} />
              ))}
              {offer.returned.map((part, place) => (
                <ListedPart
                  key={place}
                  part={part}
                  first={first.returned[0] ?? piece}
                  chainId={chainId}
                  label={t("dappRequest.returned")}
                />
              ))}
              <PriceCaution offer={offer} />
            </Fragment>
          ))}
        </ScrollBox>
      )}
    </>
  );
}

/** The approvals of a request: who may spend which tokens, and how many. */
export function Allowances({ permissions, chainId }: { permissions: Permission[]; chainId: number }) {
  const { t } = useTranslation();
  const [first, ...more] = permissions;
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
      <MoreParts
        parts={more}
        first={first}
        chainId={chainId}
        label={t("dappRequest.moreTokens", { count: String(more.length) })}
      />
    </>
  );
}

function Box({ children }: { children: ReactNode }) {
  const { setting_item_color } = useColors();
  return <View style={[styles.box, { backgroundColor: setting_item_color }]}>{children}</View>;
}

function Addresses({ chainId, rows }: { chainId: number; rows: [label: string, address?: string][] }) {
  if (!rows.some(([, address]) => address)) return null;
  return (
    <Box>
      {rows.map(
        ([label, address]) =>
          address && (
            <FullAddress key={label} label={label}>
              {getCheckSumAddress(address, chainId)}
            </FullAddress>
          ),
      )}
    </Box>
  );
}

const styles = createStyles({ box: { borderRadius: 16, padding: 16, gap: 8 } });
