/** Original size of one of the app's own images, as recorded by the bundler. */
export function assetSize(picture: number) {
  const { width = 0, height = 0 }: { width?: number; height?: number } = Object(picture);
  return { width, height };
}
