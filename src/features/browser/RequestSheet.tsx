import { useEffect, useState, useSyncExternalStore } from "react";
import { ConfirmBody } from "~/components/sheets/ConfirmSheet";
import { Popup } from "~/components/sheets/Popup";
import { hideToast } from "~/components/toast/showToast";
import { useScreenFocused } from "~/components/useScreenFocused";
import { useTranslation } from "~/i18n";
import { RequestFacts } from "../dapps/RequestFacts";
import { requestTitles } from "../dapps/requestTitles";
import { tellOutcome } from "../dapps/tellOutcome";
import { useForecast } from "../dapps/useForecast";
import type { BackgroundBridge } from "./bridge";
import type { PendingDappRequest, RequestQueue } from "./requestQueue";

/**
 * A pause between two requests: a double tap must not answer the next one, and the user can leave a page that keeps asking.
 */
const BREATHER = 1000;

/** The request on screen, and whether it is still to be seen. The next one comes once this one has moved out of sight. */
function useShown(queue: RequestQueue) {
  const first = useSyncExternalStore(queue.subscribe, queue.first, queue.first);
  const [shown, setShown] = useState(first);
  const isSame = first === shown;
  const isFree = !shown;
  useEffect(() => {
    if (isSame) return;
    const timer = setTimeout(() => setShown(queue.first()), isFree ? 0 : BREATHER);
    return () => clearTimeout(timer);
  }, [isSame, isFree, queue]);
  return { request: shown, isOpen: isSame && first !== undefined };
}

/** What the page in the browser asks, one request after the other. Behind the lock it waits. */
export function RequestTrasactionModalRef({ bridge }: { bridge: BackgroundBridge }) {
  const { t } = useTranslation();
  const isFocused = useScreenFocused();
  const { queue } = bridge;
  const { request, isOpen } = useShown(queue);
  const running = useSyncExternalStore(queue.subscribe, queue.running, queue.running);
  // What became of the last request would lie over the buttons of this one.
  useEffect(() => {
    if (isOpen) hideToast();
  }, [isOpen]);
  if (!request) return null;
  const title = t(requestTitles[request.facts.kind]);
  const refuse = () => bridge.refuse(request);
  const isRunning = request === running;
  return (
    <Popup open={isOpen && isFocused} label={title} onDismiss={refuse} locked={isRunning}>
      <Request {...{ title, request, isRunning, bridge }} onRefuse={refuse} />
    </Popup>
  );
}

interface RequestProps {
  title: string;
  request: PendingDappRequest;
  /** The user has approved it. */
  isRunning: boolean;
  bridge: BackgroundBridge;
  onRefuse: () => void;
}

function Request({ title, request, isRunning, bridge, onRefuse }: RequestProps) {
  const { t } = useTranslation();
  const { call } = request;
  const { isComplete, quote, ...shown } = useForecast(request);
  // After the lock: what has been sent by now is this one.
  const [sent] = useState(isRunning && request);

  const approve = async () => {
    const isDone = await bridge.onExecute(request, false, quote);
    if (call && isDone !== undefined) tellOutcome(call.method, isDone);
  };

  return (
    <ConfirmBody
      title={title}
      cancelLabel={t("browserScreen.reject")}
      onCancel={onRefuse}
      confirmLabel={t(call ? "browserScreen.approve" : "browserScreen.connect")}
      onConfirm={approve}
      disabled={!isComplete}
      loading={isRunning}
    >
      <RequestFacts {...shown} facts={sent === request ? request.facts : shown.facts} isComplete={isComplete} />
    </ConfirmBody>
  );
}
