const MOST_WAITING = 4;
/** How long the questions of a page that has gone still count, in milliseconds. */
const AFTERMATH_MS = 2000;

/** An honest dapp makes a few hundred calls while it loads. */
const MOST_CALLS = 1000;
const SPAN_MS = 10_000;
/** Expensive methods count as several calls. */
const weights: Record<string, number> = { personal_ecRecover: 20, wallet_switchEthereumChain: 20 };

/** How much a tab may ask. The pages in it share that: otherwise one could pretend with each call to be a new one. */
export class CallLimits<Call> {
  /** The calls that wait for the user, or are on their way there. */
  private waiting = new Set<Call>();
  private justLeft = 0;
  private calls = { since: 0, count: 0 };

  /** Whether the tab has used up its calls for the moment. Counts this one. */
  isTooOften(method: string): boolean {
    const now = Date.now();
    if (Math.abs(now - this.calls.since) > SPAN_MS) this.calls = { since: now, count: 0 };
    this.calls.count += Object.hasOwn(weights, method) ? (weights[method] ?? 1) : 1;
    return this.calls.count > MOST_CALLS;
  }

  /** False: too many questions wait for the user already. */
  begin(call: Call): boolean {
    if (this.waiting.size + this.justLeft >= MOST_WAITING) return false;
    this.waiting.add(call);
    return true;
  }

  end = (call: Call) => this.waiting.delete(call);

  leavePage() {
    const left = this.waiting.size;
    this.waiting.clear();
    if (!left) return;
    this.justLeft += left;
    setTimeout(() => {
      this.justLeft -= left;
    }, AFTERMATH_MS);
  }
}
