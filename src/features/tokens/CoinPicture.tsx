import { AppImages } from "~/components/images/appImages";
import { Picture, type PictureSource } from "~/components/images/Picture";
import { PictureOver } from "~/components/images/PictureOver";
import { TickerDisc } from "./TickerDisc";

type CoinPictureProps = {
  source: PictureSource;
  /** A picture of the app that the coin also goes by. */
  packed?: PictureSource;
  ticker: string;
  size: number;
};

/** A round logo. Until it has arrived, and for good when there is none, the coin shows what the app has: its ticker. */
export function CoinPicture({ source, packed, ticker, size }: CoinPictureProps) {
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <PictureOver source={source} style={round}>
      {ticker && !packed ? (
        <TickerDisc ticker={ticker} size={size} />
      ) : (
        <Picture source={packed ?? AppImages.crypto.default} style={round} />
      )}
    </PictureOver>
  );
}
