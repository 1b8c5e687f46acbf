import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";

/** A copy of its own: one that has led to the page lies under it, and returning to that one would close the page. */
const over = (route: string) => () => NavigationService.navigate(route, {}, "over the page");

export const openSearch = over(Screen_Name.SearchWeb);
export const openHistory = over(Screen_Name.History);
