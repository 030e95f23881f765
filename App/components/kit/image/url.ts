import { PixelRatio } from 'react-native';
import { EnvConfig, getEnv } from '@/config/EnvConfig';
import { withHttps, withScheme } from '@/utils/links/url';

export interface Size {
  width?: number;
  height?: number;
}

const hostOf = (url: string) => {
  try {
    return new URL(url).hostname.toLowerCase();
  } catch {
    return undefined;
  }
};

/** Whether the server behind a URL can scale images. */
export function isImageResizeSupportedUrl(url?: string) {
  if (!url) return false;
  if (!['PROD', 'PREPROD'].includes(getEnv())) return true;
  const host = hostOf(url);
  return !!host && [EnvConfig.HYBRIS_K7_URL, EnvConfig.HYBRIS_K7_MEDIA_URL].map(hostOf).includes(host);
}

/** Requests the image at its rendered size in pixels, once width and height are known. */
export function resizedImageUrl(url: string, { width, height }: Size) {
  if (!width || !height) return url;
  const [w, h] = [width, height].map((length) => PixelRatio.getPixelSizeForLayoutSize(length));
  return `${url}${url.includes('?') ? '&' : '?'}imageresize=${w}_${h}`;
}

/** The commerce platform sends only the path of its images. Some callers have put its host before an absolute URL. */
export function toAbsoluteUrl(uri: string) {
  const media = EnvConfig.HYBRIS_K7_MEDIA_URL;
  const path = (uri.startsWith(media) ? uri.slice(media.length) : uri).trim();
  // Texts copied from web pages may omit the scheme.
  const address = withHttps(withScheme(path));
  return /^[a-z][\w+.-]*:/i.test(address) ? address : media + address;
}

/** Other schemes are inline data or files on the device. */
export const isRemote = (uri = '') => /^https?:/i.test(uri);

/** The URL of a shop image at this size. */
export function imageUrlFor(uri: string, size: Size) {
  const absoluteUrl = toAbsoluteUrl(uri);
  return isRemote(absoluteUrl) && isImageResizeSupportedUrl(absoluteUrl)
    ? resizedImageUrl(absoluteUrl, size)
    : absoluteUrl;
}
