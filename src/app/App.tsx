import { type ComponentType, useEffect, useState } from "react";
import { splash } from "~/platform/splash";
import { loadShared } from "./loadShared";
import { OpeningPicture } from "./OpeningPicture";

// The system's picture stays until the app's own is there; left alone it would go a little too early.
splash.hold();

/** The first step of the start: a picture at once, and the app itself right behind it. */
export function App() {
  const [Main, setMain] = useState<ComponentType>();
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    // One frame first, or the browser runs the big script before it paints.
    requestAnimationFrame(() =>
      setTimeout(async () => {
        try {
          await loadShared();
          const main = await import("./Main");
          setMain(() => main.Main);
        } catch {
          setFailed(true);
        }
      }),
    );
  }, []);

  return Main ? <Main /> : <OpeningPicture problem={failed ? "codeMissing" : undefined} />;
}
