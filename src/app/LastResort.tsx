import { Component, type ReactNode } from "react";
import { restart } from "~/platform/restart";
import { storage } from "~/platform/storage";
import { saveLogOnSentry } from "~/services/crashLog";
import { OpeningPicture } from "./OpeningPicture";
import { appStore } from "./store";

/** When the app last broke, in storage. A second time this soon, another try will not help either. */
const BROKEN_AT = "brokenAt";
const SOON = 10 * 60_000;

async function hasBrokenBefore() {
  const last = Number(await storage.get(BROKEN_AT));
  await storage.set(BROKEN_AT, String(Date.now()));
  return Math.abs(Date.now() - last) < SOON;
}

async function beginAnew() {
  await appStore.persistor.beginAnew();
  restart.app();
}

/**
 * What breaks outside of any screen would leave a blank page: here its owner reads so, and can start again. Where that does
 * not help, something in the stored state is to blame, and all but the wallets can begin anew.
 */
export class LastResort extends Component<{ children: ReactNode }, { isBroken: boolean; isAgain: boolean }> {
  static getDerivedStateFromError = () => ({ isBroken: true });
  state = { isBroken: false, isAgain: false };

  componentDidCatch(error: unknown) {
    saveLogOnSentry(`app - ${error}`);
    hasBrokenBefore().then((isAgain) => this.setState({ isAgain }));
  }

  render() {
    if (!this.state.isBroken) return this.props.children;
    return <OpeningPicture problem="broken" onBeginAnew={this.state.isAgain ? beginAnew : undefined} />;
  }
}
