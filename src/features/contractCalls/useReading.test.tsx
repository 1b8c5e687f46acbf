import { useState } from "react";
import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { useReading } from "./useReading";

test("a late answer does not replace a newer one", async () => {
  const answers: ((answer: string) => void)[] = [];
  const read = () => new Promise<string>((answer) => answers.push(answer));
  const screen = { shown: "", onBlock: (_block: number) => {} };
  function Screen() {
    const [block, setBlock] = useState(1);
    screen.onBlock = setBlock;
    screen.shown = useReading({ what: "balance", first: "unknown", read, reason: block });
    return null;
  }
  const close = mount(<Screen />);
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  screen.onBlock(2);
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  screen.onBlock(3);
  await vi.waitFor(() => expect(answers).toHaveLength(3));

  // Where blocks come quicker than answers, one that is not the newest still counts.
  answers[1]?.("second");
  await vi.waitFor(() => expect(screen.shown).toBe("second"));
  answers[0]?.("first");
  await new Promise((done) => setTimeout(done, 50));
  expect(screen.shown).toBe("second");
  close();
});
