import { TextVYN } from "../TextVYN";

/** Says what a sheet is for: quietly, and in the same place on all of them. */
export const SheetTitle = ({ children }: { children: string }) => (
  <TextVYN heading="h6" textAlign="center" role="heading">
    {children}
  </TextVYN>
);
