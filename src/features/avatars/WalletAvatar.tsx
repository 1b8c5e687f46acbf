import { useSelector } from "react-redux";
import { AppImages } from "~/components/images/appImages";
import { VYNImage } from "~/components/images/VYNImage";
import { useAvatar } from "~/data/avatars/useAvatar";
import { settingAccountSelector } from "~/store/settingAccount/selectors";

type WalletAvatarProps = { address: string; size: number; radius?: number };

/** The face of a wallet: one of the app's own, a photo, or the default person. */
export function WalletAvatar({ address, size, radius = size / 2 }: WalletAvatarProps) {
  const source = useAvatar(useSelector(settingAccountSelector).avatar[address]);
  return (
    <VYNImage
      source={source}
      defaultSource={AppImages.man}
      style={{ width: size, height: size, borderRadius: radius }}
    />
  );
}
