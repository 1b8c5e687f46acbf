import { createStyles } from "~/components/styles";
import { TextVYN } from "~/components/TextVYN";
import { NFTPicture } from "~/features/nft/NFTPicture";
import type { NFTRecord } from "~/store/nft/state";

/** What is being sent, at a glance. */
export const NFTPortrait = ({ nft }: { nft: NFTRecord }) => (
  <>
    <NFTPicture nft={nft} letters={64} style={styles.picture} />
    <TextVYN heading="h5" semiBold numberOfLines={1} textAlign="center" paddingTop={12} paddingBottom={20}>
      {nft.name}
    </TextVYN>
  </>
);

const styles = createStyles({ picture: { width: "57%", aspectRatio: 1, alignSelf: "center", borderRadius: 24 } });
