import { useRoute } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";

/**
 * The shown one of a screen's tabs. The route may contain the number of the first one. Each shown tab is reported as a
 * usage event.
 */
export function useScreenTabs<Key extends string>(screen: string, keys: readonly [Key, ...Key[]]) {
  const { mixpanelTrackEvent } = useMixpanel();
  const { tabIndex = 0 } = (useRoute().params ?? {}) as { tabIndex?: number };
  const [tab, setTab] = useState(keys[tabIndex] ?? keys[0]);
  const index = keys.indexOf(tab);
  useEffect(() => {
    mixpanelTrackEvent(MIXPANEL_EVENTS.RouteScreenWithTabs, { screen, tabIndex: index, tab });
  }, [screen, index, tab, mixpanelTrackEvent]);
  return [tab, setTab] as const;
}
