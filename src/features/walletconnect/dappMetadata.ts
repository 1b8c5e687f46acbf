import { textOf } from "../dapps/errors";
import { hostOf } from "./accounts";

/** What a dapp claims about itself. */
export interface DappMetadata {
  name: string;
  description: string;
  url: string;
  icons: string[];
}

/** The dapp may send anything: this keeps only texts, and limits their number. */
export function readMetadata(said: unknown): DappMetadata {
  const { name, description, url, icons } = Object(said) as Record<string, unknown>;
  const text = (value: unknown) => (textOf(value) ?? "").slice(0, 2000);
  return {
    // It is drawn, and hidden letters are written out.
    name: text(name).slice(0, 200),
    description: text(description),
    url: text(url),
    icons: [icons ?? []].flat().slice(0, 10).map(text).filter(Boolean),
  };
}

/** The site as people know it. What is no address names none, however it reads. */
export const siteOf = ({ url }: Pick<DappMetadata, "url">) => hostOf(url).replace(/^www\./, "") || "?";
