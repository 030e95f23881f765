import type { redrawPhoto as redrawOnPhone } from './redrawPhoto';

/** On iPhones before iOS 18, a larger canvas stays black, without an error. */
const MAX_PIXELS = 4096 * 4096;

/** The package for phones would first write the whole photo as a PNG, which takes a phone's browser many seconds. */
export const redrawPhoto: typeof redrawOnPhone = async (address, maxSide, quality) => {
  const photo = new Image();
  await new Promise((resolve, reject) => {
    photo.onload = resolve;
    photo.onerror = () => reject(new Error('The photo cannot be read'));
    photo.src = address;
  });
  const { naturalWidth: width, naturalHeight: height } = photo;
  const scale = Math.min(1, maxSide / Math.max(width, height), Math.sqrt(MAX_PIXELS / (width * height)));
  const canvas = Object.assign(document.createElement('canvas'), { width: width * scale, height: height * scale });
  const context = canvas.getContext('2d');
  // After several large photos, iPhones can run out of memory for canvases. The photo would be black.
  if (!context) throw new Error('There is no memory for the photo');
  context.drawImage(photo, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', quality);
};
