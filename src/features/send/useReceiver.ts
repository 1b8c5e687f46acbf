import { useEffect, useMemo, useState } from "react";
import { DisputedName } from "~/chains/knownNames";
import { showVYNAlert } from "~/components/alert";
import { getCheckSumAddress } from "~/core/evmAddress";
import { constructTokenId } from "~/core/ids";
import { translate } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { readState } from "~/store/access";
import { knownTokens } from "~/store/dashboard/assetValues";
import { familyOf } from "./families";
import type { SendFamily, SentAsset } from "./families/family";
import { findLookAlike, knownAccounts } from "./similarAddress";

interface Entry {
  text: string;
}

interface Answer {
  /** The entry that was looked up. The same text, entered once more, is another one: people try again. */
  asked: Entry;
  address?: string;
  domain?: string;
  fault?: NameFault;
}

/** Why nobody can tell a name's address, as a text of the group "sendTokenScreen". */
export type NameFault = "nameIsDisputed" | "nameIsUnread";

type FindAddress = NonNullable<SendFamily["names"]>["findAddress"];

/** Only a second look tells a name that nobody has from one that nobody could read. */
async function readName(find: FindAddress, name: string, chainId: number): Promise<Omit<Answer, "asked">> {
  try {
    return { address: (await find(name, chainId)) ?? (await find(name, chainId, true)) };
  } catch (error) {
    return { fault: error instanceof DisputedName ? "nameIsDisputed" : "nameIsUnread" };
  }
}

const DISPUTED = "disputed";

/** What is sent to a token's own contract is lost. */
const isToken = (address: string, chainId: number) =>
  constructTokenId(chainId, address) in knownTokens(readState().contract);

/**
 * The receiver: entered as an address or, on chains with names, as a name. The other one of the two is looked up and shown.
 */
export function useReceiver(asset: Pick<SentAsset, "chainId" | "address">, from: string) {
  const { chainId } = asset;
  const { isReceiver, names } = familyOf(asset.chainId);
  const [entry, setEntry] = useState<Entry>({ text: "" });
  const { text } = entry;
  const [answer, setAnswer] = useState<Answer>();
  const isPayable = (address: string) => isReceiver(address, { asset, from }) && !isToken(address, chainId);
  const isAddress = isPayable(text);
  const isName = !isAddress && Boolean(names?.isName(text));

  useEffect(() => {
    if (!names || !(isAddress || isName)) return;
    let isWanted = true;
    const asking = isAddress
      ? attempt(() => names.findName(entry.text, chainId)).then((domain) => ({ domain }))
      : readName(names.findAddress, entry.text, chainId);
    asking.then((found) => {
      if (isWanted) setAnswer({ asked: entry, ...found });
    });
    return () => {
      isWanted = false;
    };
  }, [entry, isAddress, isName, names, chainId]);

  /**
   * Checks the name again right before a payment. False: it has another address by now, or none, or nodes disagree about
   * it. The user gets a warning, and the screen shows the new address.
   */
  const isStillRight = async () => {
    if (!names || !isName) return true;
    // Without an answer there is nothing against the address on screen: a name service that is down holds no payment up.
    const now = await names
      .findAddress(text, chainId, true)
      .catch((error) => (error instanceof DisputedName ? DISPUTED : answer?.address));
    if (now === answer?.address) return true;
    const isDisputed = now === DISPUTED;
    setAnswer({ asked: entry, ...(isDisputed ? { fault: "nameIsDisputed" } : { address: now }) });
    const warning = isDisputed ? "nameIsDisputed" : now ? "nameHasMoved" : "nameIsGone";
    showVYNAlert(
      "warning",
      translate("sendTokenScreen.warningAlertTitle"),
      translate(`sendTokenScreen.${warning}`, { name: text }),
      translate("sendTokenScreen.okButton"),
    );
    return false;
  };

  const lookAlike = useMemo(
    () => (isAddress ? findLookAlike(text, knownAccounts(readState(), chainId)) : undefined),
    [isAddress, text, chainId],
  );
  const known = answer?.asked === entry ? answer : undefined;
  const found = known?.address && isPayable(known.address) ? known.address : undefined;
  const isLooking = isName && !known;
  return {
    text,
    // The text is replaced by the checksummed address, so that the user sees exactly what is paid.
    setText: (typed: string) => setEntry({ text: getCheckSumAddress(typed, chainId) }),
    /** The receiver's address; undefined while it is not known. */
    address: isAddress ? text : found,
    resolvedAddress: isAddress ? undefined : found,
    domain: known?.domain,
    isLooking,
    isStillRight,
    /** A known address that looks like this one. */
    lookAlike,
    nameFault: known?.fault,
    isWrong: text !== "" && !isAddress && !isLooking && !found,
  };
}
