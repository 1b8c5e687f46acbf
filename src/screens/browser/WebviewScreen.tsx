import { useRoute } from "@react-navigation/native";
import { useState } from "react";
import { CommonHeader } from "~/components/CommonHeader";
import { FlexContainer } from "~/components/containers";
import { WebPage } from "~/components/WebPage";
import { getHostName, isWebAddress } from "~/core/web";

/** A page of the web, for reading: no wallet in it, and no trace of it in the browser. */
export default function WebviewScreen() {
  const { params } = useRoute();
  const [uri] = useState((params as { uri?: string } | undefined)?.uri ?? "");
  return (
    <FlexContainer>
      <CommonHeader isWide title={getHostName(uri)} />
      {isWebAddress(uri) && <WebPage url={uri} />}
    </FlexContainer>
  );
}
