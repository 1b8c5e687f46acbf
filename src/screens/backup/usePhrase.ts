import { useEffect, useState } from "react";
import { useScreenFocused } from "~/components/useScreenFocused";
import { keychainStorage } from "~/wallet/keychain";

/**
 * The words of a wallet's recovery phrase, for as long as the screen is shown: behind the lock there are none. Nothing until
 * they are read, or without any.
 */
export function usePhrase(address?: string) {
  const [words, setWords] = useState<string[]>([]);
  const isShown = useScreenFocused();
  useEffect(() => {
    let wanted = true;
    if (address && isShown) {
      keychainStorage.getWalletKeychain(address).then((record) => {
        if (wanted && record?.mnemonic) setWords(record.mnemonic.split(" "));
      });
    }
    return () => {
      wanted = false;
      setWords([]);
    };
  }, [address, isShown]);
  return words;
}
