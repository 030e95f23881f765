/** Preloads the app's own pictures that are needed when there is no connection. */
export function keepAtHand(pictures: readonly number[]) {
  for (const picture of pictures) {
    const image = new Image();
    // The screen that is opening comes first.
    image.fetchPriority = 'low';
    image.src = String(picture);
  }
}
