import { notifications } from "~/platform/notifications";
import { receiveInBackground } from "~/services/messaging/push";

// The phone may start the app for a push alone, without any screen: the entry point loads this before it draws.
notifications.onBackgroundPush(receiveInBackground);
