import { AnimatedImages } from '@/components/theme';
import { Image, type ImageProps } from './image';

export const HomeLoadingImage = (props: ImageProps) => (
  <Image style={{ width: 138, height: 148 }} source={AnimatedImages.home_loading} {...props} />
);
