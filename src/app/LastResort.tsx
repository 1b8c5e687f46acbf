import { Component, type ReactNode } from "react";
import { saveLogOnSentry } from "~/services/crashLog";
import { OpeningPicture } from "./OpeningPicture";

/** What breaks outside of any screen would leave a blank page: here its owner reads so, and can start anew. */
export class LastResort extends Component<{ children: ReactNode }, { isBroken: boolean }> {
  static getDerivedStateFromError = () => ({ isBroken: true });
  state = { isBroken: false };

  componentDidCatch(error: unknown) {
    saveLogOnSentry(`app - ${error}`);
  }

  render() {
    return this.state.isBroken ? <OpeningPicture problem="broken" /> : this.props.children;
  }
}
