import picture from "~/assets/images/logo/opening.png";

/**
 * The page shows this picture before any code has arrived. A plain element takes it over within the same frame, while
 * the toolkit's own would leave a blank moment.
 */
export const OpeningLogo = () => <img src={String(picture)} alt="" width={200} height={200} decoding="sync" />;
