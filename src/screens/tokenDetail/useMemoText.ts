import { useEffect, useState } from "react";
import type { ChainRecord } from "~/chains/catalogue/types";
import { decryptMemo } from "~/keys/memoCipher";
import { memos } from "~/payments/memos";

interface Sent {
  hash: string;
  from: string;
  to: string;
}

/** The memo of a transfer, stored on the VYN chain, encrypted for sender and receiver. */
export function useMemoText(chain: Pick<ChainRecord, "chainId" | "type"> | undefined, { hash, from, to }: Sent) {
  const [text, setText] = useState("");
  const { chainId, type } = chain ?? {};

  useEffect(() => {
    if (chainId === undefined || !hash) return;
    let isOpen = true;
    const plain = (address: string) => (type === "evm" ? address.toLowerCase() : address);
    const read = async () => {
      const memo = await memos.service?.getMemo(chainId, hash);
      if (memo && isOpen) setText(decryptMemo(memo.content, plain(from), plain(to)));
    };
    // Most transfers have none, so errors are not shown.
    read().catch(() => {});
    return () => {
      isOpen = false;
    };
  }, [chainId, type, hash, from, to]);

  return text;
}
