import { Image } from 'react-native';

/** Size of a remote image in pixels. Rejects if the image can't be loaded. */
export const imageSize = (uri: string, headers: Record<string, string> = {}) => Image.getSizeWithHeaders(uri, headers);
