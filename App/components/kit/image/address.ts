import { PixelRatio } from 'react-native';
import { EnvConfig, getEnv } from '@/config/EnvConfig';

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

/** Whether the server behind an address may be asked for a picture of a certain size. */
export function isImageResizeSupportedUrl(url?: string) {
  if (!url) return false;
  if (!['PROD', 'PREPROD'].includes(getEnv())) return true;
  const host = hostOf(url);
  return !!host && [EnvConfig.HYBRIS_K7_URL, EnvConfig.HYBRIS_K7_MEDIA_URL].map(hostOf).includes(host);
}

/** Asks for as many pixels as will be drawn, once width and height are known. */
export function resized(url: string, { width, height }: Size) {
  if (!width || !height) return url;
  const [w, h] = [width, height].map((length) => PixelRatio.getPixelSizeForLayoutSize(length));
  return `${url}${url.includes('?') ? '&' : '?'}imageresize=${w}_${h}`;
}

/** The commerce platform names its pictures by their path alone. Some callers have put its host before a whole address. */
export function toAbsoluteUrl(uri: string) {
  const media = EnvConfig.HYBRIS_K7_MEDIA_URL;
  const rest = uri.startsWith(media) ? uri.slice(media.length) : uri;
  return /^[a-z][\w+.-]*:/i.test(rest) ? rest : media + rest;
}

/** What is named by any other scheme is part of the address itself, or a file on the device. */
export const isRemote = (uri = '') => /^https?:/i.test(uri);

/** The address from which a picture of the shop comes when it is drawn in this size. */
export function addressFor(uri: string, size: Size) {
  const whole = toAbsoluteUrl(uri);
  return isRemote(whole) && isImageResizeSupportedUrl(whole) ? resized(whole, size) : whole;
}
