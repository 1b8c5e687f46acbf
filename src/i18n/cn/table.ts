import { assets } from "./assets";
import { backup } from "./backup";
import { browser } from "./browser";
import { chains } from "./chains";
import { game } from "./game";
import { general } from "./general";
import { nft } from "./nft";
import { notifications } from "./notifications";
import { referral } from "./referral";
import { send } from "./send";
import { settings } from "./settings";
import { start } from "./start";
import { swap } from "./swap";
import { wallets } from "./wallets";

export const cn = {
  ...general,
  ...start,
  ...backup,
  ...wallets,
  ...assets,
  ...send,
  ...settings,
  ...swap,
  ...browser,
  ...nft,
  ...notifications,
  ...referral,
  ...game,
  ...chains,
};
