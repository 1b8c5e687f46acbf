import { create_UUID } from "~/core/ids";
import { OS } from "~/platform/device/os";
import { files } from "~/platform/files";
import { imagePicker } from "~/platform/imagePicker";
import { setIgnoreBackgroundState } from "~/services/stayUnlocked";
import { staticDispatch } from "~/store/access";
import { setAvatar } from "~/store/settingAccount/actions";

/**
 * Sets a photo as a wallet's avatar. When nothing is picked, or the photo cannot be kept, the old avatar stays. The
 * name is new each time: under an old one the old picture would still be shown.
 */
export async function takeAvatarPhoto(wallet: string | undefined, source: "library" | "camera") {
  // The picker covers the app, which is no reason to lock it. Before the camera comes the question whether it may be used.
  setIgnoreBackgroundState(true, 60_000);
  const photo = await imagePicker.pick(source);
  setIgnoreBackgroundState(false);
  if (!photo || !wallet) return;
  const path = `${OS.AvatarFolder}/${create_UUID()}.jpg`;
  if (await files.move(photo.uri, path)) staticDispatch(setAvatar(wallet, path));
}
