/** Size of a remote image in pixels. Rejects if the image can't be loaded. */
export const imageSize = (uri: string) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
    image.onerror = () => reject(new Error(`No picture at ${uri}`));
    image.src = uri;
  });
