/** Something that goes wrong with the requests whose address begins with `path`, for example "rpc/56" or "app/". */
export interface Trouble {
  path: string;
  /** Only this very address: others of the same chain begin with it. */
  alone?: boolean;
  /** Only requests with this text in their body, for example "eth_sendRawTransaction". */
  containing?: string;
  /**
   * down: the service answers that it is not there. slow: it takes ten seconds, longer than anybody waits. wrong: it
   * answers something else. lost: it does its work, and the line breaks before the answer. lies: it does its work and says
   * `answer`. pretends: it does nothing and says `answer`. late: the node is 20 blocks behind the others.
   */
  how: "down" | "slow" | "wrong" | "lost" | "lies" | "pretends" | "late";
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
}

/** Tells a node how many blocks it is behind. */
export const LATE = "x-blocks-late";

const everyone = "everyone";
const weathers = new Map<string, Weather>();

/** Journeys run side by side on one sandbox. Each names itself in its browser's user agent and has its own weather. */
export const journeyOf = (request: Request) =>
  /Journey\/(\S+)/.exec(request.headers.get("user-agent") ?? "")?.[1] ?? everyone;

export const setWeather = (journey: string, weather: Weather) => weathers.set(journey || everyone, weather);

const weatherFor = (request: Request): Weather => ({ ...weathers.get(everyone), ...weathers.get(journeyOf(request)) });

export const hasGifts = (request: Request) => weatherFor(request).gifts ?? true;

function lie(answer: Trouble["answer"] = { result: null }, question = "") {
  if ("status" in answer) return Response.json(answer.body, { status: answer.status });
  return Response.json({ jsonrpc: "2.0", id: JSON.parse(question).id, ...answer });
}

/** Answers a request as the weather has it. Nothing means that the line broke. */
export async function throughWeather(request: Request, answer: (request: Request) => Response | Promise<Response>) {
  const address = new URL(request.url).pathname.slice(1);
  const body = await request.clone().text();
  const trouble = weatherFor(request).troubles?.find(
    ({ path, alone, containing = "" }) =>
      (alone ? address === path : address.startsWith(path)) && body.includes(containing),
  );
  if (trouble?.how === "down") return new Response("Down", { status: 503 });
  if (trouble?.how === "wrong") return new Response("<html>Welcome to this network. Please log in.</html>");
  if (trouble?.how === "pretends") return lie(trouble.answer, body);
  if (trouble?.how === "slow") await new Promise((done) => setTimeout(done, 10_000));
  if (trouble?.how === "late") request.headers.set(LATE, "20");
  const response = await answer(request);
  if (trouble?.how === "lies") return lie(trouble.answer, body);
  return trouble?.how === "lost" ? undefined : response;
}
