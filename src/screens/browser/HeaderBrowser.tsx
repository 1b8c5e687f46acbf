/*
 * Draws the bar above the browser in two forms. Over a page it shows the wallet, the chain, the
 * host and a button that closes the browser; over the list of tabs it offers a way back, a search
 * and the history. The mode comes from the screen, while tab, wallet and chain are read from the
 * store and from hooks, so the bar follows them without being told. Closing looks at the
 * navigation stack first, to take the screen that led here along.
 */
import { useNavigation } from "@react-navigation/native";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { SafeArea } from "~/components/SafeArea";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { pressOnce } from "~/components/sheets/swallowTaps";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { endOfHost, getDomain } from "~/core/web";
import { WalletAvatar } from "~/features/avatars/WalletAvatar";
import { BotButton } from "~/features/game/BotButton";
import { useTranslation } from "~/i18n";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { activeTabSeletor } from "~/store/browser/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { openHistory, openSearch } from "./openOverPage";
import { usePageChain } from "./usePageChain";

/** The screens that lead to a page. They are closed with it. */
const waysIn: string[] = [Screen_Name.SearchWeb, Screen_Name.History, Screen_Name.SeeMore];

/** Whose wallet the page sees, on which chain, and where the page is. */
export function HeaderBrowser({ mode, onOpenSetting }: { mode: "active" | "list"; onOpenSetting: () => void }) {
  const { t } = useTranslation();
  const colors = useColors();
  const navigation = useNavigation();
  // May be undefined, in which case the middle of the bar stays empty but can still be pressed for
  // a search.
  const tab = useSelector(activeTabSeletor);
  const wallet = useSelector(mainWalletSelector);
  // Undefined when the page has no chain or the chain has no picture. The avatar then stands
  // alone.
  const chain = AppImages.chain[usePageChain() ?? ""];
  const isPage = mode === "active";

  const close = () => {
    // Counts on the browser being the last route, which makes -2 the one right under it. With a
    // single route there is none, and the empty name matches no way in.
    const beneath = navigation.getState()?.routes.at(-2)?.name ?? "";
    // From a home screen over the search to the browser, closing pops 2 and ends at home. Opened
    // from home directly, it pops 1 and ends there as well.
    NavigationService.pop(waysIn.includes(beneath) ? 2 : 1);
  };

  // The lock says no more than that the address begins with https. A long host is cut at its head,
  // because its end tells whose site it is. Over a page the address button has no label of its
  // own, so that a screen reader reads the host. Closing and going back run through pressOnce,
  // since running twice would take away one more screen.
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
            <Touchable aria-label={t("headerBack")} onPress={pressOnce(NavigationService.goBack)} style={styles.back}>
              <AppIcon name="chevron_left-round" size={32} color={colors.text} />
            </Touchable>
          )}
        </View>
        <Touchable
          aria-label={isPage ? undefined : t("DappBrowserSCreen.placeHolderSearch")}
          onPress={openSearch}
          style={styles.address}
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
        </Touchable>
        <View style={[styles.side, styles.right]}>
          {isPage && <BotButton onPress={onOpenSetting} />}
          {isPage ? (
            <Touchable
              aria-label={t("wcRequestTransactionModal.close")}
              onPress={pressOnce(close)}
              style={styles.close}
            >
              <AppIcon name="close-round" size={28} color={colors.text} />
            </Touchable>
          ) : (
            <Touchable small onPress={openHistory}>
              <TextVYN semiBold accented>
                {t("DappBrowserSCreen.labelHistory")}
              </TextVYN>
            </Touchable>
          )}
        </View>
      </View>
    </SafeArea>
  );
}

/**
 * Both sides are at least 60 wide, which keeps the address near the middle when one side holds
 * less. The negative margins let the press areas of 44 reach into the padding of 16: back begins 5
 * from the edge, and close ends 8 from it.
 */
const styles = createStyles({
  row: { flexDirection: "row", alignItems: "center", height: 56, paddingHorizontal: 16 },
  side: { flexDirection: "row", alignItems: "center", gap: 8, minWidth: 60 },
  right: { justifyContent: "flex-end" },
  chain: { width: 24, height: 24, borderRadius: 12 },
  address: { flex: 1, flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 4, height: 44 },
  back: { width: 44, height: 44, marginLeft: -11, justifyContent: "center" },
  close: { width: 44, height: 44, marginRight: -8, alignItems: "center", justifyContent: "center" },
});
