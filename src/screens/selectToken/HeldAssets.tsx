import { memo, type ReactElement } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { fitting } from "~/components/fitting";
import { List } from "~/components/List";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { readDecimal } from "~/core/amounts";
import { assetBalance, assetWorth } from "~/core/balanceTexts";
import { AssetLogo } from "~/features/tokens/AssetLogo";
import { PickerRow } from "~/features/tokens/PickerRow";
import { symbolSelector } from "~/store/config/selectors";
import { isBalanceRead, lacksPrice } from "~/store/dashboard/assetValues";
import type { EnabledAssetRow } from "~/store/dashboard/enabledAssets";
import type { RootState } from "~/store/types";

type Choose = (asset: EnabledAssetRow) => void;

export const isHeld = ({ balance }: EnabledAssetRow) => readDecimal(balance)?.isGreaterThan(0) ?? false;

const keyOf = (asset: EnabledAssetRow) => ("id" in asset ? asset.id : String(asset.chainId));

/** The main wallet's coins and tokens to choose from. `empty` stands there when there are none. */
export const HeldAssets = ({
  assets,
  empty,
  onChoose,
}: {
  assets: EnabledAssetRow[];
  empty: ReactElement;
  onChoose: Choose;
}) => (
  <List
    data={assets}
    keyExtractor={keyOf}
    renderItem={({ item }) => <HeldAsset asset={item} onChoose={onChoose} />}
    keyboardShouldPersistTaps="handled"
    ListEmptyComponent={empty}
    ListFooterComponent={<View style={styles.footer} />}
  />
);

const HeldAsset = memo(function HeldAsset({ asset, onChoose }: { asset: EnabledAssetRow; onChoose: Choose }) {
  const currency = useSelector(symbolSelector);
  const isRead = useSelector((state: RootState) => isBalanceRead(state, asset));
  const balance = isRead ? assetBalance(asset.balance) : "–";
  const tokenPriceId = "token_id" in asset ? asset.token_id : undefined;
  const isOpen = useSelector(({ contract }: RootState) => lacksPrice(contract, asset.coin_id, tokenPriceId));
  const worth = isOpen || !isRead ? "–" : asset.cash && `${currency} ${assetWorth(asset.cash)}`;
  return (
    <PickerRow
      logo={<AssetLogo asset={asset} size={36} />}
      symbol={asset.symbol}
      name={asset.name || asset.symbol}
      chain={asset.chain}
      onPress={() => onChoose(asset)}
    >
      <View style={styles.figures}>
        <TextVYN semiBold fontSize={fitting(14, ROOM, balance)} lineHeight={22} numberOfLines={1}>
          {balance}
        </TextVYN>
        {worth && (
          <TextVYN sub fontSize={fitting(13, ROOM, worth)} lineHeight={20} numberOfLines={1}>
            {worth}
          </TextVYN>
        )}
      </View>
    </PickerRow>
  );
});

/** What fits into the widest column of figures. */
const ROOM = 330;

const styles = createStyles({
  figures: { maxWidth: 190, alignItems: "flex-end" },
  footer: { height: 100 },
});
