import { memo, type Ref, useCallback, useImperativeHandle, useRef, useState } from "react";
import { useSelector } from "react-redux";
import { TIME } from "~/chains/evm/game/pauses";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useBlurScreen } from "~/components/useBlurScreen";
import { useTranslation } from "~/i18n";
import { attempt } from "~/platform/attempt";
import { readState, staticDispatch } from "~/store/access";
import { setGasTerms, setModeAuto, startRound } from "~/store/autobet/actions";
import { getSettingAuto, isBotPlaying, settingAutoSelector } from "~/store/autobet/selectors";
import { type AutoBetSetting, DEFAULT_BOT_SETTING } from "~/store/autobet/state";
import { mainWallet } from "~/store/wallet/selectors";
import { VYNController } from "~/wallet/controller";
import { BotForm, type BotWishes } from "./BotForm";

const ticketsOf = ({ numberBullTicket, numberBearTicket }: AutoBetSetting) => ({
  long: String(numberBullTicket),
  short: String(numberBearTicket),
});

function startBot({ long, short, autoClaim }: BotWishes) {
  const address = mainWallet(readState())?.address;
  if (!address) return;
  const { chainIdAuto } = readState().autobet;
  const tickets = { numberBullTicket: Number(long), numberBearTicket: Number(short) };
  staticDispatch(setModeAuto({ ...getSettingAuto(readState()), ...tickets, status: true, autoClaim }, address));
  attempt(async () => {
    const gasPrice = await VYNController.getWalletController()?.getFeeChain(chainIdAuto);
    if (gasPrice) staticDispatch(setGasTerms(String(gasPrice)));
  });
  setTimeout(() => {
    // Much can happen in three seconds.
    if (isBotPlaying(readState(), address)) staticDispatch(startRound(chainIdAuto));
  }, TIME.TIME_START_ROUND);
}

/** The settings of the bot, and the button that starts it. */
export const AutoBetSettingModal = memo(function AutoBetSettingModal({ ref }: { ref: Ref<SheetHandle> }) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const setting = useSelector(settingAutoSelector);
  const [wishes, setWishes] = useState<BotWishes>({ ...ticketsOf(setting), autoClaim: setting.autoClaim });
  const [isCounting, setIsCounting] = useState(false);
  // Nothing starts behind a lock or out of sight.
  const interrupt = useCallback(() => setIsCounting(false), []);
  useBlurScreen({ onBlurNavigation: interrupt, onAppStateChange: interrupt });

  useImperativeHandle(ref, () => ({
    showModal: () => sheet.current?.showModal(),
    closeModal() {
      sheet.current?.closeModal();
      setWishes((known) => ({ ...known, ...ticketsOf(DEFAULT_BOT_SETTING) }));
    },
  }));

  return (
    <Sheet ref={sheet} closesWithApp label={t("autobet.settingTitle")} onDismiss={interrupt}>
      <BotForm
        wishes={wishes}
        onChange={(changed) => setWishes((known) => ({ ...known, ...changed }))}
        isCounting={isCounting}
        onCount={setIsCounting}
        onStart={() => {
          startBot(wishes);
          sheet.current?.closeModal();
          setIsCounting(false);
        }}
      />
    </Sheet>
  );
});
