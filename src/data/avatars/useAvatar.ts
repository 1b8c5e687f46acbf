import { useEffect, useState } from "react";
import man from "~/assets/images/man.png";
import { type AvatarPicture, resolveAvatar } from "./resolve";

// Rows and headers come and go: what was found once shows at once.
const found = new Map<string, AvatarPicture>();

/** A wallet's avatar as an image source, from its stored value; the default person until it is there. */
export function useAvatar(stored?: string): AvatarPicture {
  const [, redraw] = useState<AvatarPicture>();

  useEffect(() => {
    if (!stored || found.has(stored)) return;
    let shown = true;
    const show = (picture: AvatarPicture) => {
      if (picture !== man) found.set(stored, picture);
      if (shown) redraw(picture);
    };
    resolveAvatar(stored).then(show, () => {});
    return () => {
      shown = false;
    };
  }, [stored]);

  return (stored && found.get(stored)) || man;
}
