import { createElement } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { afterEach, describe, expect, test, vi } from "vitest";
import { loadLanguage, setI18nConfig, translate, useTranslation } from ".";
import { getRangeTime } from "./dormant/rangeTime";
import { getLanguageLocale } from "./firstLanguage";

afterEach(() => setI18nConfig());

test("the app begins in English, or in Vietnamese where the device speaks it", () => {
  expect(["vi", "zh"].map(getLanguageLocale)).toEqual(["vi", "en"]);
});

test("a text's gaps are filled with values as they are", () => {
  const nftName = "A&B $t(authen.promptMessage)";
  expect(translate("notifee.sendNFTSuccessDescription", { nftName })).toBe(`Successfully sent ${nftName}`);
  expect(translate("Get Start With VYN Wallet")).toBe("Get started with Tazmi Wallet");
});

test("a wrong group, key or gap does not compile, and what is composed wrongly all the same reads as itself", () => {
  // @ts-expect-error
  expect(translate("globalToast")).toBe("globalToast");
  // @ts-expect-error
  expect(translate("globalToast.no such text {{a}}", { a: 1 })).toBe("globalToast.no such text {{a}}");
  // @ts-expect-error
  expect(translate("referralScreen.externalShareMessage")).toMatch("this invitation link {{link}}");
  // @ts-expect-error
  expect(translate("notifee.sendTokenFailedDescription", { amount: "1.5" })).toMatch("The transfer of 1.5 {{symbol}}");
  const group = "dashboardScreen" as "dashboardScreen" | "autobet";
  // @ts-expect-error
  expect(translate(`${group}.send`)).toBe("Send");
});

const Word = () => useTranslation().t("dashboardScreen.send");

test("a new language counts at once, or once its texts are there, for code and for screens", async () => {
  const key = "dashboardScreen.send";
  expect(translate(key)).toBe("Send");

  setI18nConfig("vi");
  expect(translate(key)).toBe("Send");
  await vi.waitFor(() => expect(translate(key)).toBe("Gửi"));
  await loadLanguage("cn");

  setI18nConfig("vi");
  expect([translate(key), renderToStaticMarkup(createElement(Word))]).toEqual(["Gửi", "Gửi"]);

  setI18nConfig("cn");
  expect(translate(key)).toBe("发送");
  expect(translate("evmSwapScreen.transactionFailMessage")).toMatch(/^An error has occurred/); // no Chinese text
  setI18nConfig("fr");
  expect(translate(key)).toBe("Send");
});

describe("how long ago", () => {
  const minute = 60_000;
  test.each([
    [0.5 * minute, "Just now"],
    [minute, "1 min ago"],
    [119 * minute, "119 min ago"],
    [120 * minute, "2 hours ago"],
    [24 * 60 * minute, "09/03/2024"],
  ])("%i ms", (age, text) => {
    vi.useFakeTimers({ now: new Date(2024, 2, 10, 12) });
    expect(getRangeTime(Date.now() - age)).toBe(text);
    vi.useRealTimers();
  });
});
