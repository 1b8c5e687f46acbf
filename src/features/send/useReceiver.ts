import { useEffect, useMemo, useState } from "react";
import { showVYNAlert } from "~/components/alert";
import { getCheckSumAddress } from "~/core/evmAddress";
import { translate } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { readState } from "~/store/access";
import { knownTokens } from "~/store/dashboard/assetValues";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { DisputedName } from "~/wallet/knownNames";
import { familyOf } from "./families";
import type { SentAsset } from "./families/family";
import { findLookAlike, knownAccounts } from "./similarAddress";

interface Answer {
  /** The text that was looked up. */
  asked: string;
  address?: string;
  domain?: string;
}

const DISPUTED = "disputed";

/** No token's contract gives back what it is sent. */
const isToken = (address: string, chainId: number) =>
  constructKey(chainId, address) in knownTokens(readState().contract);

/**
 * Somebody on the chain of what is sent, entered as an address or, where the chain knows names, as a name. Each is looked
 * up to show the other one.
 */
export function useReceiver(asset: Pick<SentAsset, "chainId" | "address">, from: string) {
  const { chainId } = asset;
  const { isReceiver, names } = familyOf(asset.chainId);
  const [text, setText] = useState("");
  const [answer, setAnswer] = useState<Answer>();
  const isPayable = (address: string) => isReceiver(address, { asset, from }) && !isToken(address, chainId);
  const isAddress = isPayable(text);
  const isName = !isAddress && Boolean(names?.isName(text));

  useEffect(() => {
    if (!names || !(isAddress || isName)) return;
    let isWanted = true;
    const ask = isAddress ? names.findName : names.findAddress;
    attempt(() => ask(text, chainId)).then((found) => {
      if (isWanted) setAnswer({ asked: text, [isAddress ? "domain" : "address"]: found });
    });
    return () => {
      isWanted = false;
    };
  }, [text, isAddress, isName, names, chainId]);

  /**
   * For the moment before a payment. False: the name leads elsewhere by now, or nobody can be sure where. That is said, and the
   * screen shows what is known.
   */
  const isStillRight = async () => {
    if (!isName) return true;
    const asking = names?.findAddress(text, chainId, true);
    const now = await asking?.catch((error) => (error instanceof DisputedName ? DISPUTED : undefined));
    if (!now || now === answer?.address) return true;
    const isDisputed = now === DISPUTED;
    setAnswer({ asked: text, address: isDisputed ? undefined : now });
    showVYNAlert(
      "warning",
      translate("sendTokenScreen.warningAlertTitle"),
      translate(`sendTokenScreen.${isDisputed ? "nameIsDisputed" : "nameHasMoved"}`, { name: text }),
      translate("sendTokenScreen.okButton"),
    );
    return false;
  };

  const lookAlike = useMemo(
    () => (isAddress ? findLookAlike(text, knownAccounts(readState(), chainId)) : undefined),
    [isAddress, text, chainId],
  );
  const known = answer?.asked === text ? answer : undefined;
  const found = known?.address && isPayable(known.address) ? known.address : undefined;
  const isLooking = isName && !known;
  return {
    text,
    // What the person reads is what is paid: in capital digits an EVM address has no checksum, and no node takes it.
    setText: (typed: string) => setText(getCheckSumAddress(typed, chainId)),
    /** Where the money would go; nothing while that is not known. */
    address: isAddress ? text : found,
    resolvedAddress: isAddress ? undefined : found,
    domain: known?.domain,
    isLooking,
    isStillRight,
    /** Somebody else, for whom this address may be taken. */
    lookAlike,
    isWrong: text !== "" && !isAddress && !isLooking && !found,
  };
}
