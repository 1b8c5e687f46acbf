import type { Quote } from "~/chains/evm/types";
import { sleeper } from "~/core/async";
import { enqueue } from "~/core/enqueue";
import { walletConnectHub, walletConnectHubV2 } from "~/services/hubs";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { delayUntilAppUnlock } from "~/services/waitForUnlock";
import { readState } from "~/store/access";
import type { DappCall } from "../dapps/errors";
import type { Asker, Facts } from "../dapps/readRequest";
import { WalletConnectEvents, WalletConnectEventsV2 } from "./constants";

interface Common {
  version: 1 | 2;
  /** The connection that it came over. */
  session: string;
  /** Names the connection and the request in it: another dapp may use the same number. */
  key: string;
  asker: Asker;
  /** The site that it pretends to be. */
  pretends?: string;
}

/** A dapp that wants to know accounts. */
export interface ConnectQuestion extends Common {
  kind: "connect";
  /** Each chain with the account that the dapp gets on it. */
  accounts: { chainId: number; address: string }[];
  /** The account for which the user chooses the one chain of the connection. The proposed one is in the list. */
  choice?: string;
}

/** A dapp that wants something signed or sent. */
export interface CallQuestion extends Common {
  kind: "call";
  call: DappCall;
  facts: Facts;
}

/** What a user is asked. It never changes any more, whatever the dapp does meanwhile. */
export type Question = ConnectQuestion | CallQuestion;

export interface Yes {
  key: string;
  /** The chosen one. */
  chainId?: number;
  /** As it was shown. Missing where the sheet could not name a fee. */
  quote?: Quote;
}

const roads = {
  1: {
    hub: walletConnectHub,
    route: Screen_Name.WCRequestScreen,
    connect: [WalletConnectEvents.SessionRequestApproved, WalletConnectEvents.SessionRequestRejected],
    call: [WalletConnectEvents.CallRequestApproved, WalletConnectEvents.CallRequestRejected],
  },
  2: {
    hub: walletConnectHubV2,
    route: Screen_Name.WCRequestScreenV2,
    connect: [WalletConnectEventsV2.SessionProposalApproved, WalletConnectEventsV2.SessionProposalRejected],
    call: [WalletConnectEventsV2.SessionRequestApproved, WalletConnectEventsV2.SessionRequestRejected],
  },
} as const;

export function roadOf({ version, kind }: Question) {
  const { hub, route, [kind]: events } = roads[version];
  return { hub, route, approved: events[0], rejected: events[1] };
}

interface Waiting {
  question: Question;
  decide: (yes?: Yes) => void;
  /** Ends its turn. */
  leave: () => void;
  /** Takes it off the screen; missing while it is not there. */
  close?: () => void;
}

/** A session with so many open questions gets no further ones: they are refused. So are further dapps that want to connect. */
const MAX_WAITING = 5;
const waiting = new Map<string, Waiting>();

function end({ question, decide, leave }: Waiting) {
  waiting.delete(question.key);
  decide();
  leave();
}

// Only the first answer counts. A screen also reports "no" when it closes after a "yes", which ends its turn.
for (const { hub, ...events } of Object.values(roads))
  for (const [approved, rejected] of [events.connect, events.call]) {
    hub.on(approved, (yes: Yes) => waiting.get(yes.key)?.decide(yes));
    hub.on(rejected, (key: string) => {
      const known = waiting.get(key);
      if (known) end(known);
    });
  }

/** Shows a question once the earlier ones are answered and the app is unlocked. Undefined means "no". */
export function askUser(question: Question): Promise<Yes | undefined> {
  const { key, session, kind } = question;
  const others = kind === "connect" ? countConnecting() : countWaiting(session);
  if (waiting.has(key) || others >= MAX_WAITING) return Promise.resolve(undefined);
  return new Promise((decide) => {
    const left = new Promise<void>((leave) => waiting.set(key, { question, decide, leave }));
    enqueue("WalletConnect's questions", async () => {
      const mine = waiting.get(key);
      if (mine && (await delayUntilAppUnlock())) await show(mine, left);
      if (mine) end(mine);
    });
  });
}

/** The navigator may be busy with a screen that is just leaving, and then it opens nothing. */
async function show(mine: Waiting, left: Promise<void>) {
  const { question } = mine;
  while (waiting.get(question.key) === mine) {
    if (!mine.close && readState().auth.isAppUnlocked)
      NavigationService.navigate(roadOf(question).route, { data: question });
    await Promise.race([left, sleeper(1000)]);
  }
}

/** For the screen that shows it: `close` is called when the question has lost its sense. */
export function takeQuestion(key: string, close: () => void) {
  const mine = waiting.get(key);
  if (mine) mine.close = close;
  else close();
}

/** Whether a question is on screen, or about to be. */
export const isAsking = () => waiting.size > 0;

/** A page can open link after link, and each of them is a session of its own. */
const countConnecting = () => [...waiting.values()].filter(({ question }) => question.kind === "connect").length;

/** How much more a dapp wants to know. */
export const countWaiting = (session: string) =>
  [...waiting.values()].filter(({ question }) => question.session === session).length;

/** The dapp has gone, or does not wait any longer. */
export function withdraw(isGone: (question: Question) => boolean) {
  for (const mine of [...waiting.values()].filter(({ question }) => isGone(question))) {
    mine.decide();
    if (mine.close) mine.close();
    else end(mine);
  }
}
