import { Linking } from 'react-native';
import type { Coordinates } from './types';

export interface MapAppInfo {
  /** The translation key of its name. */
  name: string;
  package_name: string;
  /** The link that opens it; if the phone can open this link, the app is installed. */
  link: string;
}
export interface Destination extends Partial<Coordinates> {
  street?: string;
}

const candidates: readonly MapAppInfo[] = [
  { name: 'storeLocator.google', package_name: 'com.google.android.apps.maps', link: 'google.maps://' },
  // Google Maps on iOS.
  { name: 'storeLocator.google', package_name: '', link: 'comgooglemaps://' },
  { name: 'storeLocator.gaode', package_name: 'com.autonavi.minimap', link: 'androidamap://rootmap' },
  { name: 'storeLocator.baidu', package_name: 'com.baidu.BaiduMap', link: 'baidumap://map' },
  { name: 'storeLocator.tencent', package_name: 'com.tencent.map', link: 'qqmap://' },
  // Apple Maps, often the only map app on an iPhone.
  { name: 'storeLocator.ownMap', package_name: '', link: 'maps://' },
];

/** The installed map apps. */
export async function checkAvaliableMaps(): Promise<readonly MapAppInfo[]> {
  const isThere = await Promise.all(candidates.map(({ link }) => Linking.canOpenURL(link).catch(() => false)));
  return candidates.filter((_, index) => isThere[index]);
}

/** The apps on iOS that accept a destination. */
const GUIDES = ['comgooglemaps://', 'maps://'];

/** Opens a map app, with the destination if it is Google's or Apple's: the others have no common format for one. */
export async function openInMap({ link }: MapAppInfo, { street, latitude, longitude }: Destination) {
  if (GUIDES.includes(link)) return Linking.openURL(`${link}?daddr=${latitude},${longitude}`);
  if (!link.includes('google')) return Linking.openURL(link);
  const place = street ? `0,0/?q=${encodeURIComponent(street)}` : `0,0?q=${latitude},${longitude}`;
  return Linking.openURL(`geo://${place}`).catch(() => Linking.openURL(link));
}
