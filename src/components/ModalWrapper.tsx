import { Component, type ReactNode } from "react";
import { Popup } from "./sheets/Popup";

type State = {
  visible: boolean;
  children: ReactNode;
  isLocked?: boolean;
  /** What waits behind the lock. */
  aside?: ReactNode;
};

/** The one centred popup of the app. It stands once in the app; code anywhere shows and hides it by the static functions. */
export class ModalWrapper extends Component<object, State> {
  static instance: ModalWrapper | undefined;

  /** `isFromLock`: the lock itself asks, and nobody once it is open. Anything else waits behind it. */
  static show(children: ReactNode, autoHide = false, isFromLock = false) {
    const host = ModalWrapper.instance;
    if (!host) return;
    host.setState((now) => {
      if (now.isLocked && !isFromLock) return { ...now, aside: children };
      // What is shown stays; there is no queue.
      return now.visible || (isFromLock && !now.isLocked) ? null : { ...now, visible: true, children };
    });
    if (autoHide) setTimeout(host.hide, 3000);
  }

  static hide() {
    ModalWrapper.instance?.hide();
  }

  /** The lock has come: what is shown is for the owner alone, and waits. */
  static setAside() {
    ModalWrapper.instance?.setState((now) => ({
      ...now,
      isLocked: true,
      visible: false,
      aside: now.visible ? now.children : now.aside,
    }));
  }

  /** The app is unlocked. After a wipe nothing is shown. */
  static bringBack(isOwnerThere: boolean) {
    ModalWrapper.instance?.setState((now) => {
      const free = { ...now, isLocked: false, visible: false, aside: undefined };
      return isOwnerThere && now.aside ? { ...free, visible: true, children: now.aside } : free;
    });
  }

  state: State = { visible: false, children: null };

  constructor(props: object) {
    super(props);
    ModalWrapper.instance = this;
  }

  hide = () => this.setState({ visible: false });

  render() {
    return (
      <Popup open={this.state.visible} placement="center" onDismiss={this.hide}>
        {this.state.children}
      </Popup>
    );
  }
}
