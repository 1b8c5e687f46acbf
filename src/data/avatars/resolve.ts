import man from "~/assets/images/man.png";
import { OS } from "~/platform/device/os";
import { files } from "~/platform/files";
import { loadAvatars } from "./load";

export type AvatarPicture = number | { uri: string };

/**
 * The picture of a stored avatar: one of the app's own by its key, or else a photo.
 * The phone moves the app's folder with an update, so a photo is known by its file name alone.
 */
export async function resolveAvatar(stored?: string): Promise<AvatarPicture> {
  if (!stored) return man;
  // Keys hold no slash, so a photo need not wait for the big table.
  if (!stored.includes("/")) {
    const { AVATARS_DETAIL } = await loadAvatars();
    const picture = AVATARS_DETAIL[stored];
    if (picture) return picture;
  }
  const uri = await files.url(`${OS.AvatarFolder}/${stored.split("/").at(-1)}`);
  return uri ? { uri } : man;
}
