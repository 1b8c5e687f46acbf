import { expect, type Page } from "@playwright/test";

/** The wallet in the words of somebody who uses it. */
export class App {
  /** What the app threw or wrote as an error while nobody looked. */
  readonly complaints: string[] = [];

  constructor(readonly page: Page) {
    page.on("pageerror", (error) => this.complaints.push(error.stack ?? error.message));
    page.on("console", (message) => {
      // A service that is down is the journeys' own doing.
      if (message.type() === "error" && !message.text().startsWith("Failed to load"))
        this.complaints.push(message.text());
    });
  }

  /** Opens the app, or one of its sample screens, and waits until there is something to tap. */
  async open(screen?: string) {
    await this.page.goto(screen ? `/?screen=${screen}` : "/");
    await this.page.getByRole("button").first().waitFor();
  }

  async reload() {
    // The app writes its state a moment after a change; nobody is quicker than that.
    await this.page.waitForTimeout(500);
    await this.page.reload();
    await this.page.getByRole("button").first().waitFor();
  }

  async sees(...texts: string[]) {
    for (const text of texts) await expect(this.page.getByText(text).first()).toBeVisible();
  }

  async taps(name: string) {
    await this.page.getByRole("button", { name }).or(this.page.getByRole("radio", { name })).first().click();
  }
}
