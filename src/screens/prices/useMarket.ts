import { useEffect, useState } from "react";
import { useSelector } from "react-redux";
import type { ApiResponse } from "~/services/http";
import { marketApi } from "~/services/marketApi";
import { currencySelector } from "~/store/config/selectors";

const HOUR = 3600;

/** How far back each range reaches in seconds, and how many points it has at most. */
export const RANGES = {
  D: { label: "1D", seconds: 24 * HOUR, max_items: 24 },
  W: { label: "1W", seconds: 168 * HOUR, max_items: 168 },
  M: { label: "1M", seconds: 30 * 24 * HOUR, max_items: 30 },
  Y: { label: "1Y", seconds: 52 * 7 * 24 * HOUR, max_items: 50 },
  ALL: { label: "Full", seconds: undefined, max_items: 50 },
} as const;

export type Range = keyof typeof RANGES;

export const FIRST_RANGE: Range = "D";

type Answer<Data> = { key: string; data?: Data; hasFailed: boolean };

/** The newest answer to the newest question; an earlier one that comes late is dropped. A failure keeps what is there. */
function useAnswer<Data>(question: string, ask: () => Promise<ApiResponse<Data>>) {
  const [answer, setAnswer] = useState<Answer<Data>>();
  const [tries, setTries] = useState(0);
  const key = `${question} ${tries}`;
  useEffect(() => {
    let isWanted = true;
    ask().then(({ ok, data, status }) => {
      // What the market does not know is no failure of its own.
      const hasFailed = !ok && status !== 404;
      if (isWanted) setAnswer((known) => ({ key, data: ok && data ? data : known?.data, hasFailed }));
    });
    return () => {
      isWanted = false;
    };
  }, [key]);
  const isCurrent = answer?.key === key;
  return {
    data: answer?.data,
    isCurrent,
    /** Asks again. There only when the last answer was a failure. */
    retry: isCurrent && answer.hasFailed ? () => setTries(tries + 1) : undefined,
  };
}

/** What the market knows of a coin or token, and its prices over a time. */
export function useMarket(cryptocurrency: string, range: Range) {
  const currency = useSelector(currencySelector);
  const info = useAnswer(`${cryptocurrency} ${currency}`, () =>
    marketApi.getInfoCryptoCurrency({ cryptocurrency, currency }),
  );
  const chart = useAnswer(`${cryptocurrency} ${currency} ${range}`, () => {
    const { seconds, max_items } = RANGES[range];
    const time_start = seconds === undefined ? 0 : Math.floor(Date.now() / 1000) - seconds;
    return marketApi.getChartCryptoCurrency({ cryptocurrency, currency, time_start, max_items });
  });
  // Prices of another range or currency under this one's name would be a lie.
  const prices = chart.isCurrent ? chart.data?.prices?.map(({ price }) => Number(price)).filter(Number.isFinite) : [];
  return {
    info: info.data,
    isLoading: !info.isCurrent,
    retry: info.retry && (() => [info, chart].map(({ retry }) => retry?.())),
    prices: prices ?? [],
    isChartLoading: !chart.isCurrent,
    retryChart: chart.retry,
  };
}
