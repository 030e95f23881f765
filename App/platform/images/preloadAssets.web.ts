/** Preloads those of the app's own images that are needed offline. */
export function preloadAssets(pictures: readonly number[]) {
  for (const picture of pictures) {
    const image = new Image();
    // The screen that is opening has priority.
    image.fetchPriority = 'low';
    image.src = String(picture);
  }
}
