import { useEffect } from "react";
import { appState } from "~/platform/appState";
import { OS } from "~/platform/device/os";
import { links } from "~/platform/links";
import { NavigationService } from "~/services/navigation";

const open = async (link: string, options?: { ignoreRedirect: boolean }) =>
  (await import("~/features/links/deepLinks")).DeepLinkManager.parse(link, options);

/** Follows the links with which other apps open this one. */
export function useLinks() {
  useEffect(() => {
    links.first().then((link) => {
      if (link) open(link);
    });
    return links.listen((link) => {
      // A user who was in the app already stays here afterwards.
      const wasHere = appState.current() !== "background";
      const isBusy = OS.IS_Android && ["Browser1", "Welcomeback"].includes(NavigationService.getCurrentRoute() ?? "");
      open(link, { ignoreRedirect: wasHere || isBusy });
    });
  }, []);
}
