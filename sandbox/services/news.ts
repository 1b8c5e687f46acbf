/*
 * Serves a fixed list of announcements page by page, with the asker's address written into the
 * texts. The list is built once, on loading: three items of its own, then five releases for each
 * of three versions, 18 in all. newsFor fills in copies, so the shared list keeps its
 * placeholders.
 */
import { sandboxDapp } from "~/platform/config/sandbox";

interface News {
  title: string;
  body: string;
  uri?: string;
}

const releases = ["Sharper charts", "Quicker unlocking", "More currencies", "A calmer history", "New avatars"];

/** What the maker has published, newest first. `<wallet>` becomes the address of whoever asks. */
const news: News[] = [
  { title: "Welcome, <wallet>", body: "The sandbox has put some test coins into <wallet>. Send some, swap some." },
  {
    title: "Swap at the best price",
    body: "Five markets are asked at once, and you choose.",
    uri: "https://tazmi.example/swap",
  },
  {
    title: "Thirsty?",
    body: "The lemonade stand is open, and takes test coins.",
    uri: `dazizuriv://open?url=${encodeURIComponent(sandboxDapp("lemonade"))}`,
  },
  ...[5, 4, 3].flatMap((version) =>
    releases.map((title) => ({ title, body: `New in version ${version}. Update when you like.` })),
  ),
];

/** A page of the news for a wallet, counted from 1. */
export function newsFor(wallet: string, query: URLSearchParams) {
  const [page, size] = [Number(query.get("page") ?? 1), Number(query.get("size") ?? 10)];
  // Ids count down from 900 by place in the whole list, so an item keeps its id whatever the page
  // size. Page 2 of size 10 holds the last eight, 890 to 883.
  const rows = news.slice((page - 1) * size, page * size).map(({ title, body, uri }, at) => ({
    id: 900 - (page - 1) * size - at,
    title: title.replaceAll("<wallet>", `<${wallet}>`),
    body: body.replaceAll("<wallet>", `<${wallet}>`),
    ...(uri && { uri }),
  }));
  const total_page = Math.ceil(news.length / size);
  return Response.json({ pagination: { page, total_page, total_count: news.length }, page_data: rows });
}
