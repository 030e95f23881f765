/** Fetches pictures of the app's own that are wanted when nothing can be fetched any more. */
export function keepAtHand(pictures: readonly number[]) {
  for (const picture of pictures) {
    const image = new Image();
    // The screen that is opening comes first.
    image.fetchPriority = 'low';
    image.src = String(picture);
  }
}
