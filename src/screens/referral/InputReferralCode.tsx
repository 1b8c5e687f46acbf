/*
 * Sends a friend's referral code for the wallet and shows how that went. Typing, an offered code
 * and a referrer already known for the wallet feed the same local state. A send that succeeds
 * locks the field at once, then asks the store for fresh referral figures and a fresh code. A send
 * that fails keeps the typed code and puts an error under the field, so the user can correct it
 * and try again.
 */
import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { Button } from "~/components/Button";
import { useSeen } from "~/components/sheets/useSeen";
import { COLUMN, createStyles } from "~/components/styles";
import { TextField } from "~/components/TextField";
import { useTranslation } from "~/i18n";
import { withReferralLogin } from "~/keys/withReferralLogin";
import { staticDispatch } from "~/store/access";
import { applyReferralSuccess, fetchReferralCode, fetchReferralInfo } from "~/store/referral/actions";
import type { WalletInfo } from "~/store/wallet/state";

const UNKNOWN = "not found code";

type InputReferralCodeProps = { wallet: WalletInfo; referrerAddress: string; offered?: string };

/** The field for the referral code of a friend. */
export function InputReferralCode({ wallet, referrerAddress, offered = "" }: InputReferralCodeProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState(offered);
  const [error, setError] = useState<"" | "applyReferralError" | "applyReferralErrorNotFoundCode">("");
  const [isLoading, setIsLoading] = useState(false);
  // A page may have led here, with its own code, while somebody taps fast.
  const { isSeen } = useSeen();
  // Held as state beside the prop, because a successful send locks the field before the store
  // reports a referrer.
  const [isApplied, setIsApplied] = useState(referrerAddress !== "");
  // Presses are faster than the screen.
  const isRunning = useRef(false);

  // Once a referrer arrives, the typed code and its error have no use and are cleared; an empty
  // address unlocks the field and leaves the text alone.
  useEffect(() => {
    setIsApplied(referrerAddress !== "");
    if (!referrerAddress) return;
    setCode("");
    setError("");
  }, [referrerAddress]);

  useEffect(() => {
    // The default offer "" must not wipe what the user has typed.
    if (offered) setCode(offered);
  }, [offered]);

  const apply = async () => {
    if (!code || isRunning.current) return;
    isRunning.current = true;
    setIsLoading(true);
    const { ok, data } = await withReferralLogin(wallet, (api) => api.applyReferralCode(code));
    isRunning.current = false;
    setIsLoading(false);
    // Success clears an older error; a failure whose data equals UNKNOWN says the code does not
    // exist, and other failures share the general message.
    setError(ok ? "" : data === UNKNOWN ? "applyReferralErrorNotFoundCode" : "applyReferralError");
    if (!ok) return;
    setCode("");
    setIsApplied(true);
    staticDispatch(fetchReferralInfo());
    staticDispatch(fetchReferralCode());
    staticDispatch(applyReferralSuccess());
  };

  return (
    <View style={styles.block}>
      <TextField
        noFlex
        value={code}
        onChangeText={setCode}
        onSubmitEditing={apply}
        placeholder={t(`referralScreen.${isApplied ? "referralApplied" : "placeHolderInputReferral"}`)}
        editable={!isApplied}
        autoCorrect={false}
        error={error !== ""}
        errorMessage={t(`referralScreen.${error || "applyReferralError"}`)}
      />
      <Button
        primary
        block
        disabled={isLoading || isApplied || (offered !== "" && !isSeen)}
        loading={isLoading}
        onClick={apply}
      >
        {t("referralScreen.confirm")}
      </Button>
    </View>
  );
}

const styles = createStyles({ block: { ...COLUMN, gap: 4 } });
