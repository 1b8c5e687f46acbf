import { useState } from "react";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import type { Forecast } from "./forecast";
import type { Facts } from "./readRequest";
import { useForecast } from "./useForecast";

const forecast = vi.hoisted(() => vi.fn());
vi.mock("./forecast", () => ({ forecast }));

test("nobody can agree to a payment by what was found out about the last one", async () => {
  const answers: ((found: Forecast) => void)[] = [];
  forecast.mockImplementation(() => new Promise((answer) => answers.push(answer)));
  const ask = (amount: string) => ({ call: { method: "eth_sendTransaction" }, facts: { amount } as Facts });
  const [first, second] = [ask("1"), ask("2")];
  const seen: [amount: string | undefined, fee: string | undefined, isComplete: boolean][] = [];
  let turn = (_to: typeof first) => {};
  const Sheet = () => {
    const [request, setRequest] = useState(first);
    turn = setRequest;
    const { facts, fee, isComplete } = useForecast(request);
    seen.push([facts.amount, fee, isComplete]);
    return null;
  };
  const close = mount(<Sheet />);
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  answers[0]?.({ facts: first.facts, quote: { fee: 7n } as never });
  await vi.waitFor(() => expect(seen.at(-1)).toEqual(["1", "7", true]));
  turn(second);
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  answers[1]?.({ facts: second.facts });
  await vi.waitFor(() => expect(seen.at(-1)).toEqual(["2", "", true]));
  expect(seen.filter(([amount, fee]) => amount === "2" && fee)).toEqual([]);
  expect(seen).toContainEqual(["2", "", false]);
  close();
});

test("a sheet that comes back from behind the lock asks the chain anew", async () => {
  const facts = {} as Facts;
  const request = {
    call: { method: "eth_sendTransaction" },
    facts,
    forecasting: Promise.resolve({ facts } as Forecast),
  };
  forecast.mockResolvedValue({ facts, quote: { fee: 9n } });
  const fees: (string | undefined)[] = [];
  const Sheet = () => {
    fees.push(useForecast(request).fee);
    return null;
  };
  for (const fee of ["", "9"]) {
    const close = mount(<Sheet />);
    await new Promise((done) => setTimeout(done, 50));
    expect(fees.at(-1)).toBe(fee);
    close();
  }
});
