import { useSelector } from "react-redux";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer } from "~/components/containers";
import { WebPage } from "~/components/WebPage";
import { buildConfig } from "~/platform/config";
import { languageSelector } from "~/store/config/selectors";

export default function PrivacyScreen() {
  const language = useSelector(languageSelector);
  return (
    <FlexContainer>
      <CommonHeader title="Privacy" />
      <WebPage url={`${buildConfig.WEBSITE_URL}/${language}/privacy`} />
    </FlexContainer>
  );
}
