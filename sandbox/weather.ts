/** Something that goes wrong with the requests whose address begins with `path`, for example "rpc/56" or "app/". */
export interface Trouble {
  path: string;
  /** Only this very address: others of the same chain begin with it. */
  alone?: boolean;
  /** Only requests with this text in their body, for example "eth_sendRawTransaction". */
  containing?: string;
  /**
   * down: the service answers that it is not there. slow: it takes ten seconds, longer than anybody waits, or `seconds`.
   * wrong: it answers something else. lost: it does its work, and the line breaks before the answer. lies: it does its work
   * and says `answer`. pretends: it does nothing and says `answer`. lacks: a node without this method, or an explorer without
   * this chain. late: the node is 20 blocks behind the others. For nodes of EVM chains there are two more: stopped: its newest
   * block is an hour old from now on. dear: it takes nothing below ten times the gas price of the others.
   */
  how: "down" | "slow" | "wrong" | "lost" | "lies" | "pretends" | "lacks" | "late" | "stopped" | "dear";
  seconds?: number;
  /** In JSON-RPC, or a whole answer. */
  answer?:
    | { result: unknown }
    | { error: { code: number; message: string; data?: unknown } }
    | { status: number; body: unknown };
}

export interface Weather {
  troubles?: Trouble[];
  /** Whether an account finds coins and tokens when a chain is first asked about it. */
  gifts?: boolean;
  /** When it began, in milliseconds. The sandbox notes that itself. */
  since?: number;
}

/** Tells a node how many blocks it is behind. */
export const LATE = "x-blocks-late";
/** Tells a node when it has stopped, in milliseconds. */
export const STOPPED = "x-stopped-at";
/** Tells a node how many times the usual gas price it wants. */
export const DEAR = "x-times-dearer";

const everyone = "everyone";
const weathers = new Map<string, Weather>();

/** Journeys run side by side on one sandbox. Each names itself in its browser's user agent and has its own weather. */
export const journeyOf = (request: Request) =>
  /Journey\/(\S+)/.exec(request.headers.get("user-agent") ?? "")?.[1] ?? everyone;

export const setWeather = (journey: string, weather: Weather) =>
  weathers.set(journey || everyone, { ...weather, since: Date.now() });

const weatherFor = (request: Request): Weather => ({
  ...weathers.get(everyone),
  ...weathers.get(journeyOf(request)),
});

export const hasGifts = (request: Request) => weatherFor(request).gifts ?? true;

function lie(answer: Trouble["answer"] = { result: null }, question = "") {
  if ("status" in answer) return Response.json(answer.body, { status: answer.status });
  return Response.json({ jsonrpc: "2.0", id: JSON.parse(question).id, ...answer });
}

/** In the words of nodes and explorers, whose questions have a body or none. */
const refuse = (question: string) =>
  question
    ? lie({ error: { code: -32601, message: "the method does not exist/is not available" } }, question)
    : Response.json({ status: "0", message: "NOTOK", result: "Free API access is not supported for this chain" });

/** Answers a request as the weather has it. Nothing means that the line broke. */
export async function throughWeather(request: Request, answer: (request: Request) => Response | Promise<Response>) {
  const address = new URL(request.url).pathname.slice(1);
  const body = await request.clone().text();
  const { troubles, since } = weatherFor(request);
  const trouble = troubles?.find(
    ({ path, alone, containing = "" }) =>
      (alone ? address === path : address.startsWith(path)) && body.includes(containing),
  );
  if (trouble?.how === "down") return new Response("Down", { status: 503 });
  if (trouble?.how === "wrong") return new Response("<html>Welcome to this network. Please log in.</html>");
  if (trouble?.how === "pretends") return lie(trouble.answer, body);
  if (trouble?.how === "lacks") return refuse(body);
  if (trouble?.how === "slow") await new Promise((done) => setTimeout(done, (trouble.seconds ?? 10) * 1000));
  if (trouble?.how === "late") request.headers.set(LATE, "20");
  if (trouble?.how === "stopped") request.headers.set(STOPPED, String(since));
  if (trouble?.how === "dear") request.headers.set(DEAR, "10");
  const response = await answer(request);
  if (trouble?.how === "lies") return lie(trouble.answer, body);
  return trouble?.how === "lost" ? undefined : response;
}
