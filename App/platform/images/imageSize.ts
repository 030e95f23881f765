import { Image } from 'react-native';

/** The pixel size of a picture on a server; fails when it cannot be loaded. */
export const imageSize = (uri: string, headers: Record<string, string> = {}) => Image.getSizeWithHeaders(uri, headers);
