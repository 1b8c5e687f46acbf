import { useNavigation } from "@react-navigation/native";
import { Pressable, View } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { SafeArea } from "~/components/SafeArea";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { endOfHost, getDomain } from "~/core/web";
import { WalletAvatar } from "~/features/avatars/WalletAvatar";
import { BotButton } from "~/features/game/BotButton";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { activeTabSeletor } from "~/store/browser/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { usePageChain } from "./usePageChain";

const openSearch = () => NavigationService.navigate(Screen_Name.SearchWeb);
const openHistory = () => NavigationService.navigate(Screen_Name.History);
/** The screens that lead to a page. Whoever closes the page has done with them, too. */
const waysIn: string[] = [Screen_Name.SearchWeb, Screen_Name.History, Screen_Name.SeeMore];

/** Whose wallet the page sees, on which chain, and where the page is. */
export function HeaderBrowser({ mode, onOpenSetting }: { mode: "active" | "list"; onOpenSetting: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const navigation = useNavigation();
  const tab = useSelector(activeTabSeletor);
  const wallet = useSelector(mainWalletSelector);
  const chain = AppImages.chain[usePageChain() ?? ""];
  const isPage = mode === "active";

  const close = () => {
    const beneath = navigation.getState()?.routes.at(-2)?.name ?? "";
    NavigationService.pop(waysIn.includes(beneath) ? 2 : 1);
  };

  return (
    <SafeArea edges={["top"]} style={{ backgroundColor: colors.element_browser }}>
      <StatusBarVYN />
      <View style={styles.row}>
        <View style={styles.side}>
          {isPage ? (
            <>
              <WalletAvatar address={wallet?.address ?? ""} size={24} />
              {chain && <VYNImage source={chain} style={styles.chain} />}
            </>
          ) : (
            <Pressable
              role="button"
              aria-label={t("headerBack")}
              onPress={NavigationService.goBack}
              style={({ pressed }) => [styles.back, pressed && styles.pressed]}
            >
              <AppIcon name="chevron_left-round" size={32} color={colors.text} />
            </Pressable>
          )}
        </View>
        <Pressable
          role="button"
          aria-label={isPage ? undefined : t("DappBrowserSCreen.placeHolderSearch")}
          onPress={openSearch}
          style={({ pressed }) => [styles.address, pressed && styles.pressed]}
        >
          {isPage && tab && (
            <>
              {/^https:/i.test(tab.url) && <AppIcon name="lock-round" size={16} color={colors.text} />}
              <TextVYN semiBold numberOfLines={1} ellipsizeMode="head" flexShrink={1}>
                {endOfHost(getDomain(tab.url), 24)}
              </TextVYN>
            </>
          )}
          {!isPage && <AppIcon name="search-round" size={20} color={colors.textSub} />}
        </Pressable>
        <View style={[styles.side, styles.right]}>
          {isPage && <BotButton onPress={onOpenSetting} />}
          {isPage ? (
            <Pressable
              role="button"
              aria-label={t("wcRequestTransactionModal.close")}
              onPress={close}
              style={({ pressed }) => [styles.close, pressed && styles.pressed]}
            >
              <AppIcon name="close-round" size={28} color={colors.text} />
            </Pressable>
          ) : (
            <Pressable role="button" hitSlop={12} onPress={openHistory}>
              <TextVYN semiBold accented>
                {t("DappBrowserSCreen.labelHistory")}
              </TextVYN>
            </Pressable>
          )}
        </View>
      </View>
    </SafeArea>
  );
}

const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", height: 56, paddingHorizontal: 16 },
  side: { flexDirection: "row", alignItems: "center", gap: 8, minWidth: 60 },
  right: { justifyContent: "flex-end" },
  chain: { width: 24, height: 24, borderRadius: 12 },
  address: { flex: 1, flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 4, height: 44 },
  back: { width: 44, height: 44, marginLeft: -11, justifyContent: "center" },
  close: { width: 44, height: 44, marginRight: -8, alignItems: "center", justifyContent: "center" },
  pressed: { opacity: 0.5 },
});
