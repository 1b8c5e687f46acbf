import { useEffect, useState } from "react";
import { Provider } from "react-redux";
import { BetweenBars } from "~/components/BetweenBars";
import { loadFonts } from "~/components/fonts";
import { ModalWrapper } from "~/components/ModalWrapper";
import { SheetHost } from "~/components/sheets/SheetHost";
import { ToastHost } from "~/components/toast/ToastHost";
import { sleeper, timeoutPromise } from "~/core/async";
import { loadLanguage } from "~/i18n";
import { firstLanguage } from "~/i18n/firstLanguage";
import { attempt } from "~/platform/attempt";
import { chainServices } from "~/wallet/families";
import { Bootstrap } from "./Bootstrap";
import { LastResort } from "./LastResort";
import { OpeningPicture } from "./OpeningPicture";
import { VYNAppContainer } from "./ServicesContainer";
import { initApp } from "./start";
import { appStore } from "./store";

/** The first start speaks the device's language, later ones that of the settings. */
async function loadTexts() {
  const { firstUseApp, language } = appStore.store.getState().config;
  const spoken = firstUseApp ? firstLanguage() : language;
  await loadLanguage(spoken);
}

/** The logo plays until the chain services are there: without their code ahead of it, once more on a slow line. */
function fetchServices() {
  for (const load of Object.values(chainServices)) attempt<unknown>(load);
}

/** Without its fonts, or in English, the app is less pretty and still of use: neither may hold it up for long. */
const ifItComes = (part: Promise<void>) => timeoutPromise(part, 3000).catch(() => undefined);

/** The second step of the start: the app behind the stored state. */
export function Main() {
  const [isRestored, setIsRestored] = useState(false);

  useEffect(() => {
    initApp();
    const fonts = ifItComes(loadFonts());
    appStore.persistor.restored
      .then(() => Promise.all([sleeper(1000), fonts, ifItComes(loadTexts().finally(fetchServices))]))
      .then(() => setIsRestored(true));
  }, []);

  return (
    <LastResort>
      <Provider store={appStore.store}>
        {isRestored ? (
          <VYNAppContainer>
            <BetweenBars>
              <Bootstrap />
              <SheetHost />
              <ModalWrapper />
              <ToastHost />
            </BetweenBars>
          </VYNAppContainer>
        ) : (
          <OpeningPicture />
        )}
      </Provider>
    </LastResort>
  );
}
