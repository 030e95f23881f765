import { Images } from '@/images';
import { Image, type ImageProps } from './Image';

interface Props extends Omit<ImageProps, 'source' | 'defaultSource' | 'resizeMode'> {
  uri?: string | false | null;
}

/** A product as a whole; the shop's bag stands in until the picture is there, and where there is none. */
export const ProductImage = ({ uri, ...props }: Props) => (
  <Image
    {...props}
    source={uri ? { uri } : Images.defaultProductImage}
    defaultSource={Images.defaultProductImage}
    resizeMode="contain"
  />
);
