import { useLayoutEffect, useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { useSelector } from "react-redux";
import type { ColorName } from "~/components/colors";
import { AppIcon } from "~/components/icons/AppIcon";
import {
  SwipeableRowContainerRef,
  type SwipeableRowHandle,
  type SwipeableRowProps,
} from "~/components/SwipeableRowContainerRef";
import { COLUMN, createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { getDefaultNameWallet } from "~/core/nameRules";
import { WalletAvatar } from "~/features/avatars/WalletAvatar";
import { useSwitchWallet } from "~/features/wallets/useSwitchWallet";
import { useTranslation } from "~/i18n";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { languageSelector } from "~/store/config/selectors";
import { trustedApplicationSelector } from "~/store/settingAccount/selectors";
import type { RootState } from "~/store/types";
import { securityLevel } from "~/store/wallet/safety";
import { listWalletSelector, mainWalletSelector } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";

type WalletManagentmentProps = {
  /** A wallet was chosen, or its settings were opened. Without it, choosing one leads home. */
  onAction?: () => void;
  onDeleteWallet?: (wallet: WalletInfo) => void;
  /** Rows can be pushed aside to delete the wallet. */
  swipable?: boolean;
};

/** All wallets of this device. A tap makes one the main wallet. */
export function WalletManagentment({ onAction, onDeleteWallet, swipable }: WalletManagentmentProps) {
  const wallets = useSelector(listWalletSelector);
  const main = useSelector(mainWalletSelector)?.address;
  const switchWallet = useSwitchWallet();
  const [open, setOpen] = useState<WalletInfo>();
  const list = useRef<ScrollView>(null);
  const rows = useRef<View>(null);
  const mainCard = useRef<View>(null);

  // At once, and never again: in a list that moves by itself a finger meets another wallet than it was meant for.
  useLayoutEffect(() => {
    if (!rows.current) return;
    mainCard.current?.measureLayout(rows.current, (_x, y) => list.current?.scrollTo({ y: y - GAP, animated: false }));
  }, []);

  const choose = (wallet: WalletInfo) => {
    switchWallet(wallet);
    if (onAction) onAction();
    else NavigationService.reset(Screen_Name.DashBoard);
  };

  return (
    <ScrollView ref={list}>
      <View ref={rows} style={styles.list}>
        {wallets.map((wallet) => (
          <View key={wallet.address} ref={wallet.address === main ? mainCard : undefined} style={styles.card}>
            <SwipeableWallet
              wallet={wallet}
              isMain={wallet.address === main}
              disableGesture={!swipable}
              itemSwiped={open}
              setItemSwiped={setOpen}
              onPress={() => choose(wallet)}
              onSettings={onAction}
              onDelete={() => onDeleteWallet?.(wallet)}
            />
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

type RowProps = { wallet: WalletInfo; isMain: boolean; onPress: () => void; onSettings?: () => void };
type SwipeProps = Pick<SwipeableRowProps<WalletInfo>, "disableGesture" | "itemSwiped" | "setItemSwiped">;

function SwipeableWallet({
  onDelete,
  disableGesture,
  itemSwiped,
  setItemSwiped,
  ...row
}: RowProps & SwipeProps & { onDelete: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const swipe = useRef<SwipeableRowHandle>(null);
  const name = useNameOf(row.wallet);
  return (
    <SwipeableRowContainerRef
      ref={swipe}
      data={row.wallet}
      width={100}
      disableGesture={disableGesture}
      itemSwiped={itemSwiped}
      setItemSwiped={setItemSwiped}
      renderRightComponet={
        <Touchable
          aria-label={`${t("chooseWalletScreen.delete")}: ${name}`}
          onPress={() => {
            swipe.current?.closeAnimation();
            onDelete();
          }}
          style={[styles.delete, { backgroundColor: colors.primary }]}
        >
          <TextVYN bold color={colors.textInBlock}>
            {t("chooseWalletScreen.delete")}
          </TextVYN>
        </Touchable>
      }
    >
      <WalletRow {...row} />
    </SwipeableRowContainerRef>
  );
}

function useNameOf({ name }: WalletInfo) {
  const language = useSelector(languageSelector);
  return name || getDefaultNameWallet(language);
}

// By the level of what is still to be done for the wallet.
const marks: ColorName[] = ["sematicRed", "orange_2", "semanticYellow"];

function WalletRow({ wallet, isMain, onPress, onSettings }: RowProps) {
  const colors = useColors();
  const { t } = useTranslation();
  const { mixpanelTrackEvent } = useMixpanel();
  const trusted = useSelector((state: RootState) => trustedApplicationSelector(state, wallet.address)).length;
  const level = securityLevel(wallet, trusted);
  const mark = level && marks[level - 1];
  const name = useNameOf(wallet);

  const openSettings = () => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.WalletSettingClicked);
    NavigationService.navigate(Screen_Name.EditAndSecureWallet, { data: wallet });
    onSettings?.();
  };

  return (
    <View style={[styles.row, { backgroundColor: colors.setting_item_color }, !isMain && styles.other]}>
      <Touchable
        aria-selected={isMain}
        // The browser's word for it.
        aria-current={isMain}
        onPress={onPress}
        style={styles.choice}
      >
        <View>
          <WalletAvatar address={wallet.address} size={36} />
          {isMain && (
            <View style={[styles.check, { backgroundColor: colors.setting_item_color }]}>
              <AppIcon name="check_circle-round" size={16} color={colors.primary} />
            </View>
          )}
        </View>
        <TextVYN typo="body" large semiBold numberOfLines={2} flex={1}>
          {name}
        </TextVYN>
        {mark && <AppIcon name="error-round" size={24} color={colors[mark]} />}
      </Touchable>
      <Touchable
        aria-label={`${t("dashboardScreen.settingLabel")}: ${name}`}
        onPress={openSettings}
        style={styles.settings}
      >
        <AppIcon name="settings-round" size={24} color={colors.text} />
      </Touchable>
    </View>
  );
}

const GAP = 16;

const styles = createStyles({
  list: { ...COLUMN, gap: GAP, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 48 },
  card: { borderRadius: 16, overflow: "hidden" },
  row: { flexDirection: "row", alignItems: "center", minHeight: 64 },
  other: { opacity: 0.7 },
  choice: { flex: 1, flexDirection: "row", alignItems: "center", gap: 12, minHeight: 64, paddingLeft: 16 },
  check: { position: "absolute", right: -4, bottom: -4, borderRadius: 8 },
  settings: { width: 56, minHeight: 64, alignItems: "center", justifyContent: "center" },
  delete: { flex: 1, alignItems: "center", justifyContent: "center" },
});
