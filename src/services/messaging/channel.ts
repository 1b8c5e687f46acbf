import { buildConfig } from "~/platform/config";
import { notifications } from "~/platform/notifications";

let channelId = "";

/** Android's group for the app's notifications; empty before it exists, and on iOS. */
export const getGlobalChannelId = () => channelId;

export async function openChannel() {
  channelId = (await notifications.createChannel(buildConfig.CHANNEL_NOTIFICATION, "VYN Wallet")) ?? "";
  return channelId;
}
