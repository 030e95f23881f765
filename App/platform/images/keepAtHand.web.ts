/** Fetches pictures of the app's own that are wanted when nothing can be fetched any more. */
export function keepAtHand(pictures: readonly number[]) {
  for (const picture of pictures) new Image().src = String(picture);
}
