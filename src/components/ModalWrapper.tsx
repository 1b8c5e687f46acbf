import { Component, type ReactNode } from "react";
import { Popup } from "./sheets/Popup";

type State = { visible: boolean; children: ReactNode; aside?: ReactNode };

/** The one centred popup of the app. It stands once in the app; code anywhere shows and hides it by the static functions. */
export class ModalWrapper extends Component<object, State> {
  static instance: ModalWrapper | undefined;

  static show(children: ReactNode, autoHide = false) {
    const host = ModalWrapper.instance;
    if (!host) return;
    // What is shown stays; there is no queue.
    host.setState((now) => (now.visible ? null : { visible: true, children }));
    if (autoHide) setTimeout(host.hide, 3000);
  }

  static hide() {
    ModalWrapper.instance?.hide();
  }

  /** The lock has come: what is shown is for the owner alone, and waits. */
  static setAside() {
    ModalWrapper.instance?.setState((now) => (now.visible ? { ...now, visible: false, aside: now.children } : null));
  }

  /** The app is unlocked. After a wipe nothing is shown. */
  static bringBack(isOwnerThere: boolean) {
    ModalWrapper.instance?.setState((now) => {
      const waiting = isOwnerThere && !now.visible && now.aside;
      return waiting ? { visible: true, children: waiting, aside: undefined } : { ...now, aside: undefined };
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
