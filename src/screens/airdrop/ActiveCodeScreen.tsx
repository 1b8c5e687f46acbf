import { useRef, useState } from "react";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { AppIcon } from "~/components/icons/AppIcon";
import { Page } from "~/components/Page";
import { PopupCard } from "~/components/PopupCard";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { TextField } from "~/components/TextField";
import { TextVYN } from "~/components/TextVYN";
import { useColors } from "~/components/useColors";
import { useHideModal } from "~/components/useHideModal";
import { requireBackup } from "~/features/backup/requireBackup";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { NavigationService } from "~/services/navigation";
import { Screen_Name } from "~/services/screenNames";
import { readState } from "~/store/access";
import { mainWallet } from "~/store/wallet/selectors";
import { redeem } from "./redeem";

const LENGTH = 6;

/** Turns a code of the maker's into coins for the main wallet. */
export default function ActiveCodeScreen() {
  const { t } = useTranslation();
  const colors = useColors();
  const [code, setCode] = useState("");
  const [isWrong, setIsWrong] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const warning = useRef<SheetHandle>(null);
  // Presses are faster than the screen.
  const isRunning = useRef(false);
  const text = (key: TextIn<"activeCodeScreen">) => t(`activeCodeScreen.${key}`);
  useHideModal();

  const type = (typed: string) => {
    setCode(typed);
    setIsWrong(typed === "");
  };

  const submit = async () => {
    const wallet = mainWallet(readState());
    if (isRunning.current || !requireBackup() || !wallet) return;
    if (code.length !== LENGTH) return setIsWrong(true);
    isRunning.current = true;
    setIsBusy(true);
    const end = await redeem(code, wallet);
    isRunning.current = false;
    setIsBusy(false);
    setIsWrong(end === "refused");
    if (typeof end === "string") return warning.current?.showModal();
    if (!end.text) return;
    showVYNAlert("success", text("airdropSuccessTitle"), end.text, text("ok"), () => {
      setCode("");
      NavigationService.reset(Screen_Name.DashBoard);
    });
  };

  return (
    <Page
      title={text("title")}
      waiting={isBusy}
      footer={
        <Button primary block onClick={submit}>
          {text("activeLabel")}
        </Button>
      }
    >
      <TextVYN paddingBottom={16}>{text("description")}</TextVYN>
      <TextField
        noFlex
        title={code && text("title")}
        placeholder={text("title")}
        value={code}
        onChangeText={type}
        onSubmitEditing={submit}
        maxLength={LENGTH}
        autoCorrect={false}
        error={isWrong}
        errorMessage={text(code ? "errorCodeMessage" : "errorEmptyCodeMessage")}
      />
      <Sheet ref={warning} placement="center" locked label={text("modalTitleWarning")}>
        <PopupCard>
          <AppIcon name="error_outline-round" size={40} color={colors.sematicRed} />
          <TextVYN typo="title" large danger>
            {text("modalTitleWarning")}
          </TextVYN>
          <TextVYN textAlign="center">{text("modaleDescriptError")}</TextVYN>
          <Button primary block small onClick={() => warning.current?.closeModal()}>
            {text("ok")}
          </Button>
        </PopupCard>
      </Sheet>
    </Page>
  );
}
