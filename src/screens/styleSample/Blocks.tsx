/*
 * Shows the larger building blocks of a screen with fixed sample data: amounts, detail rows, tabs
 * with their three list states, a popover menu and a confirmation sheet. One piece of local state
 * picks the visible list state, and the tabs, the retry and the section's action all write to it.
 * The menu and the sheet are opened and closed through refs instead, so showing them does not
 * render this component again. No wallet, network or store is touched.
 */
import { useRef, useState } from "react";
import { View } from "react-native";
import { BigAmount } from "~/components/BigAmount";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { DetailRow } from "~/components/DetailRow";
import { EmptyState } from "~/components/EmptyState";
import { ErrorState } from "~/components/ErrorState";
import { FullAddress } from "~/components/FullAddress";
import { AppImages } from "~/components/images/appImages";
import { Notice } from "~/components/Notice";
import { SectionTitle } from "~/components/SectionTitle";
import { SiteRow } from "~/components/SiteRow";
import { SkeletonRows } from "~/components/SkeletonRows";
import { ConfirmSheet } from "~/components/sheets/ConfirmSheet";
import { Popover } from "~/components/sheets/Popover";
import type { SheetHandle } from "~/components/sheets/Sheet";
import { SheetRow } from "~/components/sheets/SheetRow";
import { Tabs } from "~/components/Tabs";
import { AccountRow } from "~/features/wallets/AccountRow";
import { Section } from "./Section";

/**
 * The account row and the full address in the request both get this one value, so the two forms
 * can be compared.
 */
const address = "0x71C7656EC7ab88b098defB751B7401B5f6d8976F";
/**
 * "as const" keeps the keys as literals, and the state in Blocks takes its type from them:
 * "loading", "empty" or "failed". A new entry here is accepted by that type at once, but it shows
 * nothing under the tabs until it has a branch of its own in the JSX.
 */
const tabs = [
  { key: "loading", label: "Loading" },
  { key: "empty", label: "Empty" },
  { key: "failed", label: "Failed" },
] as const;

/** What most screens are built of. */
export function Blocks() {
  // Retry in the failed state moves this to "loading", and "Disconnect all" moves it to "empty".
  // No timer is involved, so the skeleton rows stay until another tab or that action is pressed.
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("empty");
  const menu = useRef<SheetHandle>(null);
  // Sits on a plain View around the round button, and the Popover takes that View as its anchor.
  // The View has to stay mounted around the button for the menu to have a place to refer to.
  const menuButton = useRef<View>(null);
  const request = useRef<SheetHandle>(null);
  // Both menu rows end here, so choosing one closes the menu and does nothing else. Before the
  // popover is mounted the ref is null, and the optional call is skipped.
  const closeMenu = () => menu.current?.closeModal();
  // Reject and Approve share this handler, so either answer only closes the sheet.
  const closeRequest = () => request.current?.closeModal();

  // The margin of -16 on both sides makes the block with the tabs 32 wider than its neighbours in
  // the section, so the tabs and list states can run past the text column.
  return (
    <Section title="Parts of a screen">
      <BigAmount label="You receive" amount="1,234.56 USDT" note="1,234.10 $" />
      <View>
        <DetailRow line label="Network">
          BNB Main Network
        </DetailRow>
        <DetailRow line label="A name that is long">
          A value that is so long that it needs a line of its own
        </DetailRow>
        <DetailRow quiet label="Gas fee">
          0.00002100012793 ETH
        </DetailRow>
      </View>
      <View style={{ marginHorizontal: -16 }}>
        <Tabs tabs={tabs} active={tab} onChange={setTab} />
        {tab === "loading" && <SkeletonRows count={3} />}
        {tab === "empty" && <EmptyState picture={AppImages.start}>Nothing here yet</EmptyState>}
        {tab === "failed" && <ErrorState onRetry={() => setTab("loading")}>The list could not be loaded</ErrorState>}
      </View>
      <SectionTitle action={{ label: "Disconnect all", danger: true, onPress: () => setTab("empty") }}>
        Applications
      </SectionTitle>
      <Notice>Not answering: last known permissions</Notice>
      <RowContainer justifyContent="space-between">
        <Button outline half onClick={() => request.current?.showModal()}>
          Request
        </Button>
        <View ref={menuButton}>
          <Button primary rounded icon="add-round" aria-label="Menu" onClick={() => menu.current?.showModal()} />
        </View>
      </RowContainer>

      <Popover ref={menu} anchor={menuButton} label="Menu">
        <SheetRow icon="content_copy-round" label="Copy" onPress={closeMenu} />
        <SheetRow icon="settings-round" label="Settings" onPress={closeMenu} />
      </Popover>
      <ConfirmSheet
        ref={request}
        title="Approve the transfer"
        cancelLabel="Reject"
        onCancel={closeRequest}
        confirmLabel="Approve"
        onConfirm={closeRequest}
      >
        <SiteRow name="Swap for everybody" host="swap.example.org" />
        <AccountRow name="Main wallet" address={address} />
        <FullAddress label="To" bold>
          {address}
        </FullAddress>
        <BigAmount label="Amount" amount="0.5 BNB" note="320 $" />
        <DetailRow quiet label="Gas fee">
          0.000063 BNB
        </DetailRow>
      </ConfirmSheet>
    </Section>
  );
}
