import type { ReactElement, ReactNode } from "react";
import type { RefreshControlProps } from "react-native";

export interface RefreshProps {
  /** Called when the user pulls the content down. */
  onRefresh?: () => void;
  refreshing?: boolean;
}

/** Both ways to refresh: the phone's own control goes into the scroll view, the browser needs something around it. */
export interface Refresh {
  refreshControl?: ReactElement<RefreshControlProps>;
  around: (scrollView: ReactElement) => ReactNode;
}
