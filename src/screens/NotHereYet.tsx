import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer, SSafeAreaView } from "~/components/containers";
import { TextVYN } from "~/components/TextVYN";
import { useTranslation } from "~/i18n";

/** Stands for every screen that this version does not have yet. */
export function NotHereYet() {
  const { t } = useTranslation();
  return (
    <SSafeAreaView>
      <CommonHeader />
      <FlexContainer justifyContent="center" paddingHorizontal={32}>
        <TextVYN heading="h5" semiBold textAlign="center">
          {t("notHereYet.title")}
        </TextVYN>
        <TextVYN sub textAlign="center" marginTop={8}>
          {t("notHereYet.description")}
        </TextVYN>
      </FlexContainer>
    </SSafeAreaView>
  );
}
