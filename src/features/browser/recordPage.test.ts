import { beforeEach, expect, test, vi } from "vitest";
import { readState, staticDispatch } from "~/store/access";
import { newTabAction, setActiveTabAction } from "~/store/browser/actions";
import { createTestStore } from "~/store/testStore";
import { recordPage } from "./recordPage";

const tab = (id: string) => ({ id, url: `https://${id}.example/`, date: 0 });

beforeEach(async () => {
  await createTestStore({});
  vi.useFakeTimers();
});

test("a page that moves without end is written down a few times a second, and never over another tab", () => {
  staticDispatch(newTabAction(tab("a")));
  staticDispatch(newTabAction(tab("b")));
  const page = recordPage("b");
  for (let step = 0; step < 1000; step++) {
    page.note({ url: `https://b.example/${step}`, title: "x-".repeat(5000) });
    vi.advanceTimersByTime(1);
  }
  const { activeTab, history } = readState().browser;
  expect(activeTab).toMatchObject({ id: "b", url: expect.stringContaining("https://b.example/9") });
  expect(activeTab?.title).toHaveLength(200);
  expect(history.length).toBeLessThan(10);
  for (let later = 0; later < 200; later++) {
    page.note({ url: `https://b.example/later/${later}` });
    vi.advanceTimersByTime(1000);
  }
  expect(readState().browser.history.length).toBeLessThan(110);

  page.note({ url: "https://b.example/last" });
  staticDispatch(setActiveTabAction(tab("a")));
  vi.runAllTimers();
  expect(readState().browser.detailTabs.a?.url).toBe("https://a.example/");
});

test("the next site does not go by the last one's name and picture", () => {
  staticDispatch(newTabAction({ ...tab("bank"), title: "Your bank", icon: "https://bank.example/icon.png" }));
  const page = recordPage("bank");
  page.note({ url: "https://other.example/", icon: "data:image/png;base64,AAAA" });
  vi.runAllTimers();
  expect(readState().browser.activeTab).toEqual({
    id: "bank",
    url: "https://other.example/",
    date: expect.any(Number),
  });
});
