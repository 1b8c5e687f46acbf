/**
 * A picture as image components take it. On phones it is a number, in the browser a record with its address:
 * hand it on as it is, and never ask whether it is a number.
 */
declare module "*.png" {
  const picture: number;
  export default picture;
}
