/** A push as it arrived. */
export interface WalletNotificationPayload {
  title?: string;
  body?: string;
  data: Record<string, unknown>;
}

export interface ShownNotification {
  title: string;
  body: string;
  /** Comes back when the notification is tapped. */
  data?: Record<string, unknown>;
  /** A picture or film to show with it, where the device can. */
  media?: string;
  /** Android: see `createChannel`. */
  channelId?: string;
}

export interface Notifications {
  /** Asks the user for permission, once. False: they do not want any. */
  allow(): Promise<boolean>;
  /** Where pushes for this device go. `undefined`: none can. */
  token(): Promise<string | undefined>;
  onToken(changed: (token: string) => void): () => void;
  /** Android's group of notifications that the user can silence. Returns its id; `undefined` everywhere else. */
  createChannel(id: string, name: string): Promise<string | undefined>;
  /** False: the device shows none, or the user wants none. */
  show(notification: ShownNotification): Promise<boolean>;
  /** Pushes that arrive while the app is in front. The system does not show these: the app does. */
  onPush(heard: (push: WalletNotificationPayload) => void): () => void;
  /** Pushes that arrive while it is not. To be set once, before anything is drawn. */
  onBackgroundPush(heard: (push: WalletNotificationPayload) => Promise<unknown>): void;
  /** A notification was tapped; gives its data. */
  onOpened(heard: (data: Record<string, unknown>) => void): () => void;
}
