import { useEffect, useState } from "react";
import { ZERO_ADDRESS } from "~/core/constants";
import { checkIsAddress, getCheckSumAddress } from "~/core/evmAddress";
import { VYNController } from "~/wallet/controller";

/** Only what looks like a name is looked up: a secret that was pasted by mistake must not leave the device. */
const isName = (text: string) => /^[^\s.]+(\.[^\s.]+)+$/.test(text);

/** What is sent to the zero address, or a token to its own contract, nobody can ever move again. */
const isNobody = (address: string, token: string) =>
  [ZERO_ADDRESS, token.toLowerCase()].includes(address.toLowerCase());

interface Answer {
  /** The text that was looked up. */
  asked: string;
  address?: string;
  domain?: string;
}

/**
 * Somebody on an EVM chain, entered as an address or a name. Each is looked up to show the other one. `token` is the
 * contract of what is sent, or "".
 */
export function useReceiver(chainId: number, token: string) {
  const [text, setText] = useState("");
  const [answer, setAnswer] = useState<Answer>();
  const isAddress = checkIsAddress(text) && !isNobody(text, token);

  useEffect(() => {
    const service = VYNController.getWalletController();
    if (!service || !(isAddress || isName(text))) return;
    let isWanted = true;
    const tell = (found: Omit<Answer, "asked">) => isWanted && setAnswer({ asked: text, ...found });
    if (isAddress) service.resolveAddressToDomain(text, chainId).then((domain) => tell({ domain }));
    else
      service
        .resolveENS(text, chainId)
        .then((address) => tell({ address: address && isNobody(address, token) ? undefined : address }));
    return () => {
      isWanted = false;
    };
  }, [text, isAddress, chainId, token]);

  const known = answer?.asked === text ? answer : undefined;
  const isLooking = !isAddress && isName(text) && !known;
  return {
    text,
    // What the person reads is what is paid: in capital digits an address has no checksum, and no node takes it.
    setText: (typed: string) => setText(getCheckSumAddress(typed)),
    /** Where the money would go; nothing while that is not known. */
    address: isAddress ? text : known?.address,
    resolvedAddress: isAddress ? undefined : known?.address,
    domain: known?.domain,
    isLooking,
    isWrong: text !== "" && !isAddress && !isLooking && !known?.address,
  };
}
