import { useRoute } from "@react-navigation/native";

/** What the screen around this component was opened with. */
export const useRouteData = <Data extends object>() =>
  (useRoute().params as { data?: Data } | undefined)?.data ?? ({} as Data);
