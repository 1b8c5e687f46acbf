import { useEffect, useState } from "react";
import { getCheckSumAddress } from "~/core/evmAddress";
import { attempt } from "~/platform/attempt";
import { familyOf } from "./families";
import type { SentAsset } from "./families/family";

interface Answer {
  /** The text that was looked up. */
  asked: string;
  address?: string;
  domain?: string;
}

/**
 * Somebody on the chain of what is sent, entered as an address or, where the chain knows names, as a name. Each is looked
 * up to show the other one.
 */
export function useReceiver(asset: Pick<SentAsset, "chainId" | "address">, from: string) {
  const { chainId } = asset;
  const { isReceiver, names } = familyOf(asset.chainId);
  const [text, setText] = useState("");
  const [answer, setAnswer] = useState<Answer>();
  const isPayable = (address: string) => isReceiver(address, { asset, from });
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
    isWrong: text !== "" && !isAddress && !isLooking && !found,
  };
}
