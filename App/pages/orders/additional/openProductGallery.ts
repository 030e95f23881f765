import { Dimensions } from 'react-native';
import { showImageGalleryModal } from '@/components/product-page/pictures/ImageGalleryModal';
import { slidesOf } from '@/components/product-page/pictures/slides';
import type { ProductImage } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { stripBpPrefix } from '@/utils/cart/ids';

const VIEW_ORDER = ['front', 'side', 'back'];

/** Sorts by front, side and back, with other images last. Images without a qualifier are ranked by `galleryIndex`. */
function rankOf({ qualifier, galleryIndex = 0 }: ProductImage) {
  if (!qualifier) return galleryIndex;
  const visibleSides = VIEW_ORDER.filter((side) => qualifier.includes(side));
  return visibleSides.length ? VIEW_ORDER.indexOf(visibleSides.join('')) : 99;
}

export const sortedSlides = (images: readonly ProductImage[] = []) =>
  slidesOf(images.toSorted((one, other) => rankOf(one) - rankOf(other)));

/** Opens a product's images in the gallery. */
export function openProductGallery(code: string) {
  const { width } = Dimensions.get('window');
  const product = AppStore.getState().goods.itemCodeToDetailMap[stripBpPrefix(code)];
  const imagesUrls = sortedSlides(product?.images).map(({ url, index }) => ({
    url: '',
    width,
    height: width,
    props: { source: { uri: goodCardSize(url) || '' }, index },
  }));
  // There are none before the details have loaded.
  if (imagesUrls.length > 0) showImageGalleryModal({ imagesUrls, showBackdrop: false });
}
