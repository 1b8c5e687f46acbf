import { useEffect, useState } from "react";
import { keychainStorage } from "~/keys/storedSecrets";

/**
 * The words of a wallet's recovery phrase, for as long as the screen is open. Empty until they are read.
 */
export function usePhrase(address?: string) {
  const [words, setWords] = useState<string[]>([]);
  useEffect(() => {
    let wanted = true;
    if (address) {
      keychainStorage.getWalletKeychain(address).then((record) => {
        if (wanted && record?.mnemonic) setWords(record.mnemonic.split(" "));
      });
    }
    return () => {
      wanted = false;
    };
  }, [address]);
  return words;
}
