import { cloud } from "~/platform/cloud";
import { OS } from "~/platform/device/os";
import { staticDispatch } from "~/store/access";
import { setUseThirdView } from "~/store/config/actions";

/** Android asks for an account first. Whatever comes of it, the next screen shows what the cloud has to give. */
export async function signInToCloud() {
  if (!OS.IS_Android) return;
  // The account picker is another app: the wallet must not lock behind it.
  staticDispatch(setUseThirdView(true));
  await cloud.signIn();
  staticDispatch(setUseThirdView(false));
}
