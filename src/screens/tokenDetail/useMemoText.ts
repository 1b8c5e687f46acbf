import { useEffect, useState } from "react";
import type { ChainRecord } from "~/chains/catalogue/types";
import { walletKeys } from "~/wallet/keys";
import { memos } from "~/wallet/memos";

interface Sent {
  hash: string;
  from: string;
  to: string;
}

/** The words that this app sent along with a transfer. They are kept on the VYN chain, for the two of them alone. */
export function useMemoText(chain: Pick<ChainRecord, "chainId" | "type"> | undefined, { hash, from, to }: Sent) {
  const [text, setText] = useState("");
  const { chainId, type } = chain ?? {};

  useEffect(() => {
    if (chainId === undefined || !hash) return;
    let isOpen = true;
    const plain = (address: string) => (type === "evm" ? address.toLowerCase() : address);
    const read = async () => {
      const memo = await memos.service?.getMemo(chainId, hash);
      if (memo && isOpen) {
        setText(walletKeys.decryptMessage(memo.content, walletKeys.createKey(plain(from), plain(to))));
      }
    };
    // Most transfers have none, and nobody misses what they do not know of.
    read().catch(() => {});
    return () => {
      isOpen = false;
    };
  }, [chainId, type, hash, from, to]);

  return text;
}
