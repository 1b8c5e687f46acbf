import { useEffect, useState } from "react";

type Catalogue = typeof import("./catalogue");

/**
 * The one way to the avatars. Whoever imports the catalogue or its table directly makes them shared code,
 * and shared code is loaded when the app starts.
 */
export const loadAvatars = (): Promise<Catalogue> => import("./catalogue");

/** The catalogue for a screen; undefined until it has arrived. */
export function useAvatarCatalogue() {
  const [catalogue, setCatalogue] = useState<Catalogue>();
  useEffect(() => {
    loadAvatars().then(setCatalogue);
  }, []);
  return catalogue;
}
