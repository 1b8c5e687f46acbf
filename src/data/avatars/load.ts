import { useEffect, useState } from "react";

type Catalogue = typeof import("./catalogue");

/**
 * The only module that may load the avatars. Imported directly, the catalogue would become shared code, which is loaded
 * when the app starts.
 */
export const loadAvatars = (): Promise<Catalogue> => import("./catalogue");

/** The catalogue for a screen; undefined until it has arrived. A screen that cannot have it breaks, and is left again. */
export function useAvatarCatalogue() {
  const [catalogue, setCatalogue] = useState<Catalogue>();
  useEffect(() => {
    const fail = (error: unknown) =>
      setCatalogue(() => {
        throw error;
      });
    loadAvatars().then(setCatalogue, fail);
  }, []);
  return catalogue;
}
