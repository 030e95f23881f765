import { Image } from 'react-native';

/** How large a picture of the app's own was drawn. */
export const ownSize = (picture: number) => Image.resolveAssetSource(picture);
