/** A number to the image components, whatever the bundler makes of the file. */
declare module "*.png" {
  const picture: number;
  export default picture;
}
