/*
 * Shows the website's privacy page in the app's language, or an explanation when the build has no
 * website address. With the language `en` the path after the address is `/en/privacy`, so the site
 * needs a page for every language code the app can hold.
 */
import { useSelector } from "react-redux";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer } from "~/components/containers";
import { EmptyState } from "~/components/EmptyState";
import { AppImages } from "~/components/images/appImages";
import { WebPage } from "~/components/WebPage";
import { useTranslation } from "~/i18n";
import { buildConfig } from "~/platform/config";
import { languageSelector } from "~/store/config/selectors";

export default function PrivacyScreen() {
  const { t } = useTranslation();
  const language = useSelector(languageSelector);
  return (
    <FlexContainer>
      <CommonHeader isWide title="Privacy" />
      {buildConfig.WEBSITE_URL ? (
        <WebPage url={`${buildConfig.WEBSITE_URL}/${language}/privacy`} />
      ) : (
        <EmptyState picture={AppImages.error_page}>{t("privacyScreen.noWebsite")}</EmptyState>
      )}
    </FlexContainer>
  );
}
