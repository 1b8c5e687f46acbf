import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { hostOf } from "./accounts";

/** How often dapps outside are used. Nothing of what they ask. */
export const noteAnswer = (isDone: boolean) =>
  staticMixpanelTrackEvent(
    isDone ? MIXPANEL_EVENTS.WalletConnectApproveRequest : MIXPANEL_EVENTS.WalletConnectRejectRequest,
  );

export const noteSession = (url: string) =>
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.WalletConnectNewSession, { dapp: hostOf(url) });
