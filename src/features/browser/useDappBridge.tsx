import { type RefObject, useCallback, useEffect, useRef, useState } from "react";
import { useSelector } from "react-redux";
import { CHAINS_SUPPORT_MAINET } from "~/chains/catalogue/chainLists";
import type { LivePageHandle } from "~/components/LivePage/api";
import { SHORT_TIME, showToast } from "~/components/toast/showToast";
import { isWebAddress } from "~/core/web";
import { readState } from "~/store/access";
import type { RootState } from "~/store/types";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { VYNController } from "~/wallet/controller";
import { BackgroundBridge, type BrowserSide } from "./bridge";
import { RequestTrasactionModalRef } from "./RequestSheet";

const sayChain = (chainId: number) => {
  const text2 = CHAINS_SUPPORT_MAINET.find((chain) => chain.chainId === chainId)?.name;
  showToast({ type: "success", text2, position: "bottom", visibilityTime: SHORT_TIME });
};

/**
 * All that passes between the wallet and the page in the browser. The screen hands on what its page posts, and draws
 * `sheet` anywhere: there the user is asked.
 */
export function useDappBridge(view: RefObject<LivePageHandle | null>) {
  const [bridge, setBridge] = useState<BackgroundBridge>();
  const held = useRef<BackgroundBridge>(undefined);
  const account = useSelector(mainWalletSelector)?.address;

  /** Makes the bridge with the first message, once the wallet is connected. */
  const ensureBridge = useCallback(() => {
    const service = VYNController.getWalletController();
    if (held.current || !service) return held.current;
    const browser: BrowserSide = {
      run: (script, origin) => view.current?.run(script, origin),
      introduce(origin) {
        // The catalogue's name for it, if it has one. Its title is whatever the page likes, and it would stand beside the truth.
        const { url, icon, logo, name } = readState().browser.activeTab ?? {};
        // The name of a tab that has just been led elsewhere is not that of the page there.
        return url && isWebAddress(url) && new URL(url).origin === origin ? { icon: icon ?? logo, name } : {};
      },
      onChain(chainId) {
        // Over an open request it would look as if that had moved, too.
        if (!held.current?.queue.first()) sayChain(chainId);
      },
    };
    held.current = new BackgroundBridge(service, browser);
    setBridge(held.current);
    return held.current;
  }, [view]);

  useEffect(() => held.current?.changeAccount(), [account]);
  const trusted = useSelector(({ browser }: RootState) => browser.trusted_dapp[account ?? ""]);
  const before = useRef(trusted);
  useEffect(() => {
    held.current?.disconnect((before.current ?? []).filter((host) => !trusted?.includes(host)));
    before.current = trusted;
  }, [trusted]);
  useEffect(() => () => held.current?.leavePage(), []);

  /** True: the message was a call, which will be answered. `from` is the page's address according to the web view. */
  const onMessage = useCallback(
    (text: string, from: string) => ensureBridge()?.onMessage(text, from) ?? false,
    [ensureBridge],
  );
  /** A page is there that does not know the wallet. */
  const leavePage = useCallback(() => held.current?.leavePage(), []);

  return { onMessage, leavePage, sheet: bridge && <RequestTrasactionModalRef bridge={bridge} /> };
}
