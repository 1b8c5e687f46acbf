import { FullAddress } from "~/components/FullAddress";
import { useTranslation } from "~/i18n";

export interface NamedReceiver {
  /** As it was entered: an address or a name. */
  receiveAddress: string;
  /** The address of the entered name. */
  ensResolveAddres?: string;
  /** The name that the address goes by. */
  domain?: string;
}

/** Who gets it, to be checked before it is sent: name and address, what was entered first. */
export function ReceiverFacts({ receiveAddress, ensResolveAddres, domain }: NamedReceiver) {
  const { t } = useTranslation();
  const others = [ensResolveAddres, domain].filter(Boolean).map((other) => `\n(${other})`);
  return (
    <FullAddress label={t("sendTokenScreen.to")} bold>
      {[receiveAddress, ...others].join("")}
    </FullAddress>
  );
}
