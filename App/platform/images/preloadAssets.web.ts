/** Preloads some of the app's own images: those of the next screen, or those that are needed offline. */
export function preloadAssets(pictures: readonly number[]) {
  for (const picture of pictures) {
    const image = new Image();
    // The code of the screen that is opening has priority.
    image.fetchPriority = 'low';
    image.src = String(picture);
  }
}
