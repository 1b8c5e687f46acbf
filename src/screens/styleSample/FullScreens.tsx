/*
 * Puts a camera scanner and a web page each behind a button that opens it in a sheet covering the
 * whole screen. FullScreen supplies the button, the sheet and the header, and takes the content as
 * children, so a further sample needs only a name and its content.
 */
import { type ReactNode, useRef } from "react";
import { Button } from "~/components/Button";
import { RowContainer } from "~/components/containers";
import { AppIcon } from "~/components/icons/AppIcon";
import { ModalHeader } from "~/components/ModalHeader";
import { QRScanner } from "~/components/QRScanner";
import { Sheet, type SheetHandle } from "~/components/sheets/Sheet";
import { useColors } from "~/components/useColors";
import { WebPage } from "~/components/WebPage";
import { buildConfig } from "~/platform/config";
import { Section } from "./Section";

/**
 * The scanner's onRead is empty, so reading a code does not close the sheet. The page address is
 * put together from the configured site, so it follows the build's configuration.
 */
export const FullScreens = () => (
  <Section title="Full screen">
    <RowContainer gap={8}>
      <FullScreen name="Camera">
        <QRScanner onRead={() => {}} style={{ flex: 1, backgroundColor: "black" }} />
      </FullScreen>
      <FullScreen name="Web page">
        <WebPage url={`${buildConfig.WEBSITE_URL}/en/privacy`} />
      </FullScreen>
    </RowContainer>
  </Section>
);

function FullScreen({ name, children }: { name: string; children: ReactNode }) {
  const { text } = useColors();
  // Each FullScreen holds its own ref, so the two sheets open and close independently.
  const sheet = useRef<SheetHandle>(null);
  // Both sides of the header call this, so either one leads back to the samples.
  const close = () => sheet.current?.closeModal();
  return (
    <>
      <Button outline transparent third small semibold onClick={() => sheet.current?.showModal()}>
        {name}
      </Button>
      <Sheet ref={sheet} placement="full" label={name}>
        <ModalHeader
          title={name}
          onLeftAction={close}
          right={<AppIcon name="close-round" color={text} />}
          onRightAction={close}
          rightLabel="Close"
        />
        {children}
      </Sheet>
    </>
  );
}
