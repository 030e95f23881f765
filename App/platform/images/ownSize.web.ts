/** How large a picture of the app's own was drawn; the bundler has written it down. */
export function ownSize(picture: number) {
  const { width = 0, height = 0 }: { width?: number; height?: number } = Object(picture);
  return { width, height };
}
