/*
 * Brings together the main wallet's referral figures, its reward and claim histories, and the
 * steps to claim. The store supplies the figures, useNode tells whether the wallet may take part,
 * and two paged hooks supply the histories. Coming into focus refreshes the figures and lets the
 * histories load, but these wait until there is an invited friend. Claims start from the footer or
 * from a row, and both go through useClaiming, which opens the confirmation sheet and refreshes
 * the claims.
 */
import { useRoute } from "@react-navigation/native";
import { useEffect, useRef, useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useSelector } from "react-redux";
import { Button } from "~/components/Button";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { AppIcon } from "~/components/icons/AppIcon";
import { List } from "~/components/List";
import { LoopAnimation } from "~/components/LoopAnimation";
import { Page } from "~/components/Page";
import { SkeletonRows } from "~/components/SkeletonRows";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { createStyles } from "~/components/styles";
import { Tabs } from "~/components/Tabs";
import { Touchable } from "~/components/Touchable";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { useScreenFocused } from "~/components/useScreenFocused";
import { useTranslation } from "~/i18n";
import { buildConfig } from "~/platform/config";
import { links } from "~/platform/links";
import { staticDispatch } from "~/store/access";
import { languageSelector } from "~/store/config/selectors";
import { fetchReferralCode, fetchReferralInfo } from "~/store/referral/actions";
import { referralInfoSelector } from "~/store/referral/selectors";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import type { WalletInfo } from "~/store/wallet/state";
import { ConfirmClaimModalRef } from "./ConfirmClaim";
import { claimableOf, claimableText, volumeText } from "./claimable";
import { ClaimRow, RewardRow } from "./HistoryRows";
import { InviteModal } from "./InviteModal";
import { ReferralHeader } from "./ReferralHeader";
import { useClaiming } from "./useClaiming";
import { useNode } from "./useNode";
import { useClaims, useRewards } from "./useRewards";

/** `code` is a friend's, to be confirmed. */
type Params = { isFromDeepLink?: boolean; isFromSetting?: boolean; code?: string } | undefined;

/** What the main wallet has earned by inviting friends. Another wallet finds a screen of its own. */
export default function ReferralScreen() {
  const wallet = useSelector(mainWalletSelector);
  return wallet ? <Rewards key={wallet.address} wallet={wallet} /> : null;
}

/**
 * The order of the tabs on the screen; the keys also index the labels and decide which list is
 * mounted.
 */
const tabs = ["reward", "pendingClaims"] as const;
const labels = { reward: "referralScreen.history", pendingClaims: "referralScreen.claimHistory" } as const;

/**
 * Needs no wallet and returns nothing to wait for; the new figures reach the screen through the
 * selectors.
 */
function refreshFigures() {
  staticDispatch(fetchReferralCode());
  staticDispatch(fetchReferralInfo());
}

function Rewards({ wallet }: { wallet: WalletInfo }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // The route may have no params at all, and the empty object keeps the destructuring from
  // throwing then.
  const { isFromDeepLink, isFromSetting, code } = (useRoute().params as Params) ?? {};
  const info = useSelector((state: RootState) => referralInfoSelector(state, wallet.address));
  const isFocused = useScreenFocused();
  // Undefined means the answer is still awaited and shows a spinner, and "failed" shows an error
  // with a retry. With other values the page draws a list, whose header offers the figures for
  // true and the code field otherwise.
  const { node, check } = useNode(wallet, info?.nodeCreated);
  const [tab, setTab] = useState<(typeof tabs)[number]>("reward");
  // Either count is enough: 0 invited and 2 completed gives true, while missing figures or two
  // zeros give false.
  const haveReferee = Boolean(info?.invitedCount || info?.completedCount);
  // Much may have come in while they were out of sight.
  const hasLists = isFocused && haveReferee;
  // Rewards are enabled on their own tab alone, whereas the claims below stay enabled on both
  // tabs.
  const rewards = useRewards(wallet, hasLists && tab === "reward");
  const claims = useClaims(wallet, hasLists);
  // Receives the refresh of the claims, so the claims hook has to be called first.
  const claiming = useClaiming(wallet, info?.totalReward, claims.refresh);
  const invitation = useRef<SheetHandle>(null);
  useHideModal();

  // Also runs on the first render if the screen is focused by then. Losing focus runs it too, but
  // the check keeps that from fetching.
  useEffect(() => {
    if (isFocused) refreshFigures();
  }, [isFocused]);

  // Serves the pull gesture on both lists and the retry after a failed check, which is why it asks
  // for the node again along with the figures.
  const refresh = () => {
    refreshFigures();
    check();
    // Without an invited friend the histories are switched off, so there is nothing in them to
    // refresh.
    if (!haveReferee) return;
    rewards.refresh();
    claims.refresh();
  };

  // Kept in one variable because both lists carry the same header. The tabs are part of it and
  // scroll away with it; they stay hidden until there is an invited friend.
  const header = (
    <>
      <ReferralHeader
        wallet={wallet}
        nodeCreated={node === true}
        displayClaimableReward={claimableText(claimableOf(info?.totalReward))}
        displaySwapVolume={volumeText(info?.swapVolume)}
        haveReferee={haveReferee}
        referrerAddress={info?.referrerAddress ?? ""}
        invitedCount={info?.invitedCount}
        completedCount={info?.completedCount}
        offeredCode={code}
      />
      {haveReferee && (
        <Tabs tabs={tabs.map((key) => ({ key, label: t(labels[key]) }))} active={tab} onChange={setTab} />
      )}
    </>
  );
  // Picks the source for the loading and error states, so a failure in one history does not show
  // up under the other tab.
  const shown = tab === "reward" ? rewards : claims;
  const emptyText = tab === "reward" ? "referralScreen.noHistory" : "referralScreen.noPendingClaims";
  // Loading is checked before failure, so a retry shows placeholder rows and not the old error.
  // Without an invited friend it is null, since the header already asks to invite one.
  const empty = !haveReferee ? null : shown.isLoading ? (
    <SkeletonRows />
  ) : shown.hasFailed ? (
    <ErrorState onRetry={shown.retry} needs="API_VYN_CHAIN" />
  ) : (
    <EmptyState>{t(emptyText)}</EmptyState>
  );
  // Handled taps let a press on the confirm button count at once while the keyboard is open;
  // otherwise the first tap would just close the keyboard.
  const common = {
    ListHeaderComponent: header,
    ListEmptyComponent: empty,
    onRefresh: refresh,
    keyboardShouldPersistTaps: "handled" as const,
  };

  // The two lists have keys of their own, so changing tabs mounts a new list instead of reusing
  // the old one with its scroll position. Row keys join id and position, which keeps rows with an
  // equal id apart. A pending claim whose nonce counts as claimed is filtered out, while rows in
  // another state stay. If the filter removes the last row, the list shows its empty state. Before
  // there is an order, the confirmation sheet gets the amount "0".
  return (
    <Page
      fills
      title={t("referralScreen.title")}
      hideBack={!isFromDeepLink && !isFromSetting}
      shouldResetToDashboard={isFromDeepLink}
      right={<AboutRewards />}
      footer={
        node === true && (
          <View style={styles.buttons}>
            <Button outline style={styles.button} onClick={() => invitation.current?.showModal()}>
              {t("referralScreen.invite")}
            </Button>
            <Button
              primary
              style={styles.button}
              disabled={claiming.isBusy}
              loading={claiming.isBusy}
              aria-label={t("referralScreen.claimRewards")}
              onClick={claiming.claimAll}
            >
              {/* Nothing moves under a finger that taps twice. */}
              {claiming.isBusy ? undefined : t("referralScreen.claimRewards")}
            </Button>
          </View>
        )
      }
    >
      {node === undefined ? (
        <ActivityIndicator size="large" color={primary} style={styles.waiting} />
      ) : node === "failed" ? (
        <ErrorState onRetry={refresh} needs="API_VYN_CHAIN" />
      ) : tab === "reward" ? (
        <List
          {...common}
          key="reward"
          data={rewards.rows}
          keyExtractor={({ id }, at) => `${id}_${at}`}
          renderItem={({ item }) => <RewardRow entry={item} />}
          onEndReachedThreshold={0.1}
          onLoadMore={rewards.loadMore}
          loadingMore={rewards.isLoading && rewards.rows.length > 0}
        />
      ) : (
        <List
          {...common}
          key="pendingClaims"
          data={claims.rows.filter(({ nonce, status }) => status !== "pending" || !claiming.isClaimed(nonce))}
          extraData={claiming}
          keyExtractor={({ id }, at) => `${id}_${at}`}
          renderItem={({ item }) => (
            <ClaimRow
              entry={item}
              isBusy={claiming.isBusy}
              isRunning={claiming.isBusy && claiming.order?.nonce === item.nonce}
              onClaim={() => claiming.claimPending(item)}
            />
          )}
        />
      )}
      <InviteModal ref={invitation} />
      <ConfirmClaimModalRef
        ref={claiming.sheet}
        address={wallet.address}
        amount={claiming.order?.amount ?? "0"}
        gasFee={claiming.gasFee}
        isFromPending={claiming.order?.isFromPending ?? false}
        onConfirm={claiming.send}
      />
    </Page>
  );
}

/** To the page of the maker's site that explains it all. */
function AboutRewards() {
  const { t } = useTranslation();
  const { text } = useColors();
  const language = useSelector(languageSelector);
  // Vietnamese has a path of its own, so "vi" gives /vi/reward after the site's address; other
  // languages get /reward.
  const page = `${buildConfig.WEBSITE_URL}${language === "vi" ? "/vi" : ""}/reward`;
  return (
    <Touchable role="link" aria-label={t("referralScreen.about")} small onPress={() => links.open(page)}>
      <LoopAnimation way="fades" duration={2400}>
        <AppIcon name="info-outlined" size={24} color={text} />
      </LoopAnimation>
    </Touchable>
  );
}

const styles = createStyles({
  buttons: { flexDirection: "row", gap: 12 },
  button: { flex: 1, minHeight: 56, paddingHorizontal: 12 },
  waiting: { flex: 1 },
});
