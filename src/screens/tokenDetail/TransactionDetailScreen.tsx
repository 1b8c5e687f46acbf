import { useRoute } from "@react-navigation/native";
import dayjs from "dayjs";
import { type ReactNode, useState } from "react";
import { Pressable, View, type ViewStyle } from "react-native";
import { useSelector } from "react-redux";
import { RowContainer } from "~/components/containers";
import { fitting } from "~/components/fitting";
import { AppIcon } from "~/components/icons/AppIcon";
import { LinearGradientView } from "~/components/images/LinearGradientView";
import { Page } from "~/components/Page";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { showToast } from "~/components/toast/showToast";
import { useColors } from "~/components/useColors";
import { formatRounded, toFiat } from "~/core/amounts";
import { getCheckSumAddress } from "~/core/evmAddress";
import { useCardInk } from "~/features/balance/BalanceAccount";
import { useTranslation } from "~/i18n";
import { clipboard } from "~/platform/clipboard";
import { links } from "~/platform/links";
import { symbolSelector } from "~/store/config/selectors";
import { findTicker } from "~/store/dashboard/assets";
import { chainsSelector } from "~/store/dashboard/selectors";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { OpenedAsset } from "./openedAsset";
import { StatusText } from "./StatusText";
import { timeOf } from "./transfers";
import { useMemoText } from "./useMemoText";

/** The transfer as it is now: one that is looked at while it is pending settles before one's eyes. */
function useLiveTransfer(opened: TrackedTransaction, { chainId, address }: OpenedAsset) {
  const own = useSelector(mainWalletSelector)?.address ?? "";
  const transfers = useSelector((state: RootState) => reactiveTransactionSelector(state, own, chainId, address));
  return transfers.find(({ id }) => id === opened.id) ?? opened;
}

/** Everything that is known of one transfer. */
export default function TransactionDetailScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const [{ data, currency }] = useState(useRoute().params as { data: TrackedTransaction; currency: OpenedAsset });
  const { from, to, value, fee, status, hashes, ...transfer } = useLiveTransfer(data, currency);
  const { coin_id, token_id } = currency;
  const ticker = useSelector(({ contract }: RootState) => findTicker(contract.price, coin_id, token_id));
  const cashSymbol = useSelector(symbolSelector).toUpperCase();
  const chain = useSelector((state: RootState) =>
    chainsSelector(state).find(({ chainId }) => chainId === currency.chainId),
  );
  const [hash = ""] = hashes;
  const memo = useMemoText(chain, { hash, from, to });
  const page = chain?.explorerUrl && hash ? `${chain.explorerUrl}tx/${hash}` : "";

  const ink = useCardInk();
  const amount = `${formatRounded(value, 9)} ${currency.symbol.toUpperCase()}`;
  const cash = `${formatRounded(toFiat(value, (ticker ?? currency.price)?.price), 2)} ${cashSymbol}`;
  const label = (key: string) => t(`transactionDetailScreen.${key}`);
  return (
    <Page textLeft={label("leftTitle")}>
      <LinearGradientView>
        <View style={styles.card}>
          <TextVYN color={ink}>{label("caption")}</TextVYN>
          <TextVYN semiBold fontSize={fitting(20, 510, amount)} lineHeight={28} color={ink}>
            {amount}
          </TextVYN>
          <TextVYN fontSize={fitting(14, 510, cash)} lineHeight={22} color={ink}>
            {cash}
          </TextVYN>
        </View>
      </LinearGradientView>

      <Party label={label("from")} address={getCheckSumAddress(from, currency.chainId)} />
      <Party label={label("to")} address={getCheckSumAddress(to, currency.chainId)} />
      <Fact label={label("time")}>{dayjs(timeOf(transfer)).format("HH:mm, DD/MM/YYYY")}</Fact>
      <Fact label={label("status")}>
        <StatusText semiBold status={status} />
      </Fact>
      <Fact label={label("gasfee")}>{`${fee} ${chain?.symbol.toUpperCase() ?? ""}`}</Fact>
      {memo !== "" && (
        <View style={[styles.memo, { backgroundColor: colors.semanticLightYellow }]}>
          <TextVYN semiBold color={colors.textBlack}>
            {label("memo")}
          </TextVYN>
          <TextVYN color={colors.textBlack}>{memo}</TextVYN>
        </View>
      )}

      <RowContainer justifyContent="center" gap={8} paddingTop={24}>
        <Pressable accessibilityRole="link" hitSlop={8} onPress={() => page && links.open(page)}>
          <TextVYN accented underline>
            {label("viewDetail")}
          </TextVYN>
        </Pressable>
        <CopyGlyph text={page} of={label("viewDetail")} />
      </RowContainer>
    </Page>
  );
}

function CopyGlyph({ text, of }: { text: string; of: string }) {
  const { t } = useTranslation();
  const colors = useColors();
  const copy = () => {
    clipboard.write(text);
    showToast({ type: "success", text2: t("transactionDetailScreen.copied"), position: "bottom" });
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t("transactionDetailScreen.copyLabel")}: ${of}`}
      hitSlop={14}
      onPress={copy}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <AppIcon name="content_copy-filled" size={16} color={colors.textSub} />
    </Pressable>
  );
}

function Line({ style, children }: { style: ViewStyle; children: ReactNode }) {
  const { seperator } = useColors();
  return <View style={[styles.line, style, { borderColor: seperator }]}>{children}</View>;
}

const Party = ({ label, address }: { label: string; address: string }) => (
  <Line style={styles.party}>
    <TextVYN sub>{`${label}:`}</TextVYN>
    <RowContainer gap={16}>
      {/* Two lines of an address are easier to compare than one and a lonely letter. */}
      <TextVYN maxWidth={240}>{address}</TextVYN>
      <CopyGlyph text={address} of={label} />
    </RowContainer>
  </Line>
);

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <Line style={styles.fact}>
    <TextVYN sub>{label}</TextVYN>
    <TextVYN textAlign="right" flexShrink={1}>
      {children}
    </TextVYN>
  </Line>
);

const styles = createStyles({
  card: { alignItems: "center", gap: 4, paddingHorizontal: 16 },
  line: { paddingVertical: 12, borderBottomWidth: 1 },
  party: { gap: 4 },
  fact: { flexDirection: "row", justifyContent: "space-between", gap: 16 },
  memo: { borderRadius: 8, paddingVertical: 12, paddingHorizontal: 12, marginTop: 10, gap: 4 },
  pressed: { opacity: 0.5 },
});
