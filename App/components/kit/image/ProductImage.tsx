import { useState } from 'react';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { Image, type ImageProps } from './Image';
import { toAbsoluteUrl } from './url';

interface Props extends Omit<ImageProps, 'source' | 'defaultSource' | 'resizeMode'> {
  uri?: string | false | null;
}

/** The shop can provide its own placeholder for product images. */
function defaultImage() {
  const uri = MessageCatalog.getMessage('DEFAULT_IMAGE');
  return uri ? { uri: toAbsoluteUrl(uri) } : Images.defaultProductImage;
}

/** The whole image of a product. A placeholder is shown until it has loaded, or if there is none. */
export function ProductImage({ uri, ...props }: Props) {
  const [defaultSource] = useState(defaultImage);
  return (
    <Image
      {...props}
      source={uri ? { uri } : Images.defaultProductImage}
      defaultSource={defaultSource}
      resizeMode="contain"
      accessibilityIgnoresInvertColors
    />
  );
}
