export { isImageResizeSupportedUrl } from './address';
export { awaitedPictures } from './awaited';
export { DynamicHeightImage } from './DynamicHeightImage';
export { Image, type ImageProps } from './Image';
export { ImageBackground } from './ImageBackground';
export { ImageSizeLoader } from './ImageSizeLoader';
export { ProductImage } from './ProductImage';
export { ResizedImage } from './ResizedImage';
export { default as WkImage } from './WkImage';
