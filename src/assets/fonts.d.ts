/** A number to the phones' asset loader, an address in the browser. */
declare module "*.ttf" {
  const file: number | string;
  export default file;
}
