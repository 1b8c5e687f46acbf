/*
 * Draws the browser's bottom bar in one of two forms chosen by `mode`, and a popover menu anchored
 * to the last button of the "active" form. Moving through pages and handling tabs is left to the
 * parent's callbacks; only the number of tabs is read from the store. The favourite and history
 * entries of the menu call their own functions instead, without passing through the parent.
 */
import { useRef } from "react";
import { View } from "react-native";
import { useSelector } from "react-redux";
import { AppIcon } from "~/components/icons/AppIcon";
import type { Place } from "~/components/LivePage/api";
import { SafeArea } from "~/components/SafeArea";
import { Popover } from "~/components/sheets/Popover";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { SheetRow } from "~/components/sheets/SheetRow";
import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useTranslation } from "~/i18n";
import { OS } from "~/platform/device/os";
import { tabsSelector } from "~/store/browser/selectors";
import { changeFavorite } from "./changeFavorite";
import { openHistory } from "./openOverPage";

type ToolbarWebViewProps = {
  /**
   * "active" gives the buttons for the page, "list" those for the tabs as a whole.
   */
  mode: "active" | "list";
  /**
   * Only these two flags are needed; each one disables its arrow when there is nowhere to go in
   * that direction.
   */
  stateNavigation: Pick<Place, "canGoBack" | "canGoForward">;
  onBack: () => void;
  onForward: () => void;
  onReload: () => void;
  onCreateTab: () => void;
  onChangeMode: () => void;
  onCloseAllTab: () => void;
  onDone: () => void;
};

/** Below the page: the ways through it. Below the open tabs: what can be done with all of them. */
export function ToolbarWebView({ mode, stateNavigation, ...actions }: ToolbarWebViewProps) {
  // All the remaining props are callbacks, gathered in `actions`.
  const { t } = useTranslation();
  const colors = useColors();
  // Zero is turned into an empty string wherever it would be shown. With 3 tabs the button reads 3
  // and its spoken label ends in 3; with none the box is empty and `trim` takes the trailing space
  // off the label. Zero also disables both text buttons of the list form.
  const count = useSelector(tabsSelector).length;
  const menu = useRef<SheetHandle>(null);
  // The popover takes its place from this view. `collapsable={false}` on it keeps React Native
  // from flattening the wrapper away on Android, which would leave no native view to measure.
  const menuButton = useRef<View>(null);
  // Wraps a menu entry's action in a handler that first asks the menu to close and then acts.
  // Entries given without it would leave the menu open over whatever they bring up.
  const choose = (then: () => void) => () => {
    menu.current?.closeModal();
    then();
  };

  // The popover stands outside both rows, so it stays mounted when `mode` changes. Its anchor,
  // however, exists only in the "active" row, which is also the only place with a button that
  // opens it.
  return (
    <SafeArea edges={["bottom"]} style={[styles.bar, { backgroundColor: colors.element_browser }]}>
      {mode === "list" ? (
        <View style={styles.row}>
          <TextButton label={t("browserScreen.actionBarLeftTitle")} disabled={!count} onPress={actions.onCloseAllTab} />
          <Tool icon="add-round" label={t("DappBrowserSCreen.labelNewTab")} size={32} onPress={actions.onCreateTab} />
          <TextButton
            isLast
            label={t("browserScreen.actionBarRightTitle")}
            disabled={!count}
            onPress={actions.onDone}
          />
        </View>
      ) : (
        <View style={styles.row}>
          <Tool
            icon="arrow_back_ios-round"
            label={t("headerBack")}
            disabled={!stateNavigation.canGoBack}
            onPress={actions.onBack}
          />
          <Tool
            icon="arrow_forward_ios-round"
            label={t("browserScreen.forward")}
            disabled={!stateNavigation.canGoForward}
            onPress={actions.onForward}
          />
          <Tool icon="add-round" label={t("DappBrowserSCreen.labelNewTab")} size={32} onPress={actions.onCreateTab} />
          <Touchable
            aria-label={`${t("DappBrowserSCreen.labelTabs")} ${count || ""}`.trim()}
            onPress={actions.onChangeMode}
            style={styles.tool}
          >
            <View style={[styles.count, { borderColor: colors.text }]}>
              <TextVYN typo="caption" semiBold>
                {count || ""}
              </TextVYN>
            </View>
          </Touchable>
          <View ref={menuButton} collapsable={false}>
            <Tool
              icon="more_horiz-outlined"
              label={t("browserScreen.menu")}
              onPress={() => menu.current?.showModal()}
            />
          </View>
        </View>
      )}
      <Popover ref={menu} anchor={menuButton} label={t("browserScreen.menu")}>
        <SheetRow
          icon="replay-outlined"
          label={t("DappBrowserSCreen.labelReload")}
          onPress={choose(actions.onReload)}
        />
        <SheetRow
          icon="add-outlined"
          label={t("DappBrowserSCreen.labelNewTab")}
          onPress={choose(actions.onCreateTab)}
        />
        <SheetRow icon="star-outlined" label={t("DappBrowserSCreen.labelFavorite")} onPress={choose(changeFavorite)} />
        <SheetRow icon="history-outlined" label={t("DappBrowserSCreen.labelHistory")} onPress={choose(openHistory)} />
      </Popover>
    </SafeArea>
  );
}

/**
 * `label` is never drawn: it is the accessible name of a button that shows nothing but an icon.
 */
type ToolProps = { icon: string; label: string; size?: number; disabled?: boolean; onPress: () => void };

/**
 * The touch area comes from `styles.tool` and stays 44 by 44 whether the icon is 24 or 32. A
 * disabled tool is greyed as well as blocked.
 */
function Tool({ icon, label, size = 24, disabled, onPress }: ToolProps) {
  const colors = useColors();
  return (
    <Touchable aria-label={label} disabled={disabled} onPress={onPress} style={styles.tool}>
      <AppIcon name={icon} size={size} color={disabled ? colors.gray4 : colors.text} />
    </Touchable>
  );
}

/**
 * `isLast` only moves the words to the right edge, for the button at the end of the row.
 */
type TextButtonProps = { label: string; isLast?: boolean; disabled: boolean; onPress: () => void };

/**
 * Both text buttons take `flex: 1`, so they share the remaining width equally and the tool between
 * them stays in the middle, however long the translated words are.
 */
const TextButton = ({ label, isLast, disabled, onPress }: TextButtonProps) => (
  <Touchable disabled={disabled} onPress={onPress} style={styles.words}>
    <TextVYN semiBold sub={disabled} textAlign={isLast ? "right" : "left"}>
      {label}
    </TextVYN>
  </Touchable>
);

/**
 * Devices with a notch get 16 points of padding under the row, others none. The row itself is 56
 * high, which leaves 6 points above and below a tool of 44.
 */
const styles = createStyles({
  bar: { paddingBottom: OS.HAS_NOTCH ? 16 : 0 },
  row: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    height: 56,
    paddingHorizontal: 16,
  },
  tool: { width: 44, height: 44, alignItems: "center", justifyContent: "center" },
  count: { width: 24, height: 24, borderRadius: 6, borderWidth: 1.25, alignItems: "center", justifyContent: "center" },
  words: { flex: 1, minHeight: 44, justifyContent: "center" },
});
