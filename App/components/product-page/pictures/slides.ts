import type { ProductImage } from '@/services/product/records';

export const MAX_IMAGE_WIDTH = 400;
const TAP_MOVE_THRESHOLD = 3;

export function getDetailSwiperImageSize(width: number) {
  const side = Math.min(width, MAX_IMAGE_WIDTH);
  return { width: side, height: side };
}

interface Touch {
  pageX?: number;
  pageY?: number;
}
/** Whether a touch is a tap and not a swipe. A key press has no position, and counts as a tap. */
export const isTapGesture = (start: Touch = {}, end: Touch = {}) =>
  (['pageX', 'pageY'] as const).every(
    (axis) => !(Math.abs((end[axis] ?? 0) - (start[axis] ?? 0)) >= TAP_MOVE_THRESHOLD),
  );

const isVideo = ({ mimeType }: ProductImage) => mimeType === 'video/mp4';

/** The product's images and videos, each once and in its largest size. */
export function slidesOf(images: readonly ProductImage[] = []) {
  const slides = new Map<number | undefined, ProductImage>();
  for (const image of images) {
    const { imageType, url, galleryIndex, previewImageURL } = image;
    if (imageType !== 'GALLERY' || !url || slides.has(galleryIndex)) continue;
    if (isVideo(image) && !previewImageURL) continue;
    const large = images.find((image) => image.format === 'zoom' && image.galleryIndex === galleryIndex);
    slides.set(galleryIndex, isVideo(image) ? image : (large ?? image));
  }
  return [...slides.values()].map((image, index) => ({
    index,
    url: (isVideo(image) ? image.previewImageURL : image.url) ?? '',
    videoUrl: isVideo(image) ? image.url : undefined,
  }));
}
export type Slide = ReturnType<typeof slidesOf>[number];
