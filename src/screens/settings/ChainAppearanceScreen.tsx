/*
 * Lists the chains and lets the user switch each one on or off for the main wallet. The hidden
 * ones are read from the store as rpcUrls filed under the wallet's address, and a chain counts as
 * shown when its rpcUrl is not among them. Pressing a row sends the wanted state up to the screen,
 * which dispatches the change and, for Polkadot being switched on, also connects its provider
 * while the page shows that it is waiting.
 */
import { useCallback, useState } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import type { ChainRecord } from "~/chains/catalogue/types";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { List } from "~/components/List";
import { Page } from "~/components/Page";
import { SwitchMark } from "~/components/SwitchMark";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { NonEVMChainId } from "~/core/chainIds";
import { ChainBadge } from "~/features/tokens/ChainBadge";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { staticDispatch } from "~/store/access";
import { chainsSelector } from "~/store/dashboard/selectors";
import { disableChain, enableChain } from "~/store/settingAccount/actions";
import { settingAccountSelector } from "~/store/settingAccount/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { VYNController } from "~/wallet/controller";

/** Which chains the main wallet shows. */
export default function ManageChainsAppreranceScreen() {
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const chains = useSelector(chainsSelector);
  const wallet = useSelector(mainWalletSelector);
  const { chainDisable } = useSelector(settingAccountSelector);
  const [waiting, setWaiting] = useState(false);
  // No wallet, or a wallet without an entry yet, gives an empty list, so every chain shows as on.
  // The list gets this as extraData too, because renderItem reads it and it is not part of the
  // chains.
  const hidden = (wallet && chainDisable[wallet.address]) ?? [];

  // The new state comes in as `show` from the row, so nothing here works out a toggle.
  const onClickSearchItem = useCallback(
    async ({ chainId, rpcUrl }: ChainRecord, show: boolean) => {
      if (!wallet) return;
      const action = show ? "enable" : "disable";
      mixpanelTrackEvent(MIXPANEL_EVENTS.NetworkAppearanceToggle, { chainId, action });
      // The key is the rpcUrl, not the chainId, and must stay the same as the one compared with
      // `hidden` below, or a switch would not move.
      staticDispatch((show ? enableChain : disableChain)(wallet.address, rpcUrl));

      // Its service may not be connected yet.
      const polkadot = VYNController.getWalletPolkadotController();
      // Only Polkadot being turned on goes further. The store has changed by now, so leaving here
      // still keeps the choice.
      if (!show || chainId !== NonEVMChainId.DOT || !polkadot) return;
      setWaiting(true);
      // The providers are set up first, then the wallet is connected through them.
      await polkadot.initProviders();
      await polkadot.connectProviderNetwork(wallet);
      setWaiting(false);
    },
    [wallet, mixpanelTrackEvent],
  );

  return (
    <Page fills title={t("preferenceScreen.networkAppearance")} waiting={waiting}>
      <List
        data={chains}
        extraData={hidden}
        contentContainerStyle={styles.list}
        keyExtractor={({ rpcUrl }) => rpcUrl}
        renderItem={({ item }) => (
          <ChainRow chain={item} isShown={!hidden.includes(item.rpcUrl)} onChange={onClickSearchItem} />
        )}
      />
    </Page>
  );
}

type ChainRowProps = {
  chain: ChainRecord;
  isShown: boolean;
  onChange: (chain: ChainRecord, show: boolean) => void;
};

/**
 * Holds no state of its own: a press asks for the opposite of `isShown`, and the mark moves once
 * the store has changed. The logo is looked up by chainId, then by symbol in lower case (`DOT`
 * looks for `dot`), then falls back to the unknown picture.
 */
function ChainRow({ chain, isShown, onChange }: ChainRowProps) {
  const { chainId, name, symbol } = chain;
  return (
    <Touchable
      role="switch"
      aria-checked={isShown}
      aria-label={name}
      onPress={() => onChange(chain, !isShown)}
      style={styles.row}
    >
      <VYNImage
        source={AppImages.chain[chainId] ?? AppImages.crypto[symbol.toLowerCase()] ?? AppImages.unknown}
        style={styles.logo}
      />
      <View style={styles.words}>
        <TextVYN typo="body" large numberOfLines={1}>
          {name}
        </TextVYN>
        <ChainBadge chain={chain} />
      </View>
      <SwitchMark isOn={isShown} />
    </Touchable>
  );
}

const styles = createStyles({
  list: { paddingBottom: 24 },
  logo: { width: 36, height: 36, borderRadius: 18 },
  row: { flexDirection: "row", alignItems: "center", gap: 12, paddingHorizontal: 16, paddingVertical: 10 },
  words: { flex: 1, alignItems: "flex-start" },
});
