import { useEffect, useState } from "react";
import { Provider } from "react-redux";
import { loadFonts } from "~/components/fonts";
import { ModalWrapper } from "~/components/ModalWrapper";
import { SheetHost } from "~/components/sheets/SheetHost";
import { ToastHost } from "~/components/toast/ToastHost";
import { sleeper } from "~/core/async";
import { getLanguageLocale } from "~/core/texts";
import { loadLanguage } from "~/i18n";
import { device } from "~/platform/device";
import { Bootstrap } from "./Bootstrap";
import { VYNAppContainer } from "./Container";
import { OpeningPicture } from "./OpeningPicture";
import { initApp } from "./start";
import { appStore } from "./store";

/** The first start speaks the device's language, later ones that of the settings. */
async function loadTexts() {
  const { firstUseApp, language } = appStore.store.getState().config;
  const spoken = firstUseApp ? getLanguageLocale(device.languages()[0] ?? "en") : language;
  await loadLanguage(spoken).catch(() => undefined);
}

/** The second step of the start: the app behind the stored state. */
export function Main() {
  const [isRestored, setIsRestored] = useState(false);

  useEffect(() => {
    initApp();
    // Without its fonts the app is less pretty and still of use.
    const fonts = loadFonts().catch(() => undefined);
    const restored = appStore.persistor.restored.then(() => Promise.all([sleeper(1000), loadTexts()]));
    Promise.all([restored, fonts]).then(() => setIsRestored(true));
  }, []);

  return (
    <Provider store={appStore.store}>
      {isRestored ? (
        <VYNAppContainer>
          <Bootstrap />
          <SheetHost />
          <ModalWrapper />
          <ToastHost />
        </VYNAppContainer>
      ) : (
        <OpeningPicture />
      )}
    </Provider>
  );
}
