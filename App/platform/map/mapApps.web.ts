import { Linking } from 'react-native';
import type { Destination, MapAppInfo } from './mapApps';

/** Browsers can't tell which apps are installed, so this opens a map's website instead. */
const pages: readonly MapAppInfo[] = [
  { name: 'storeLocator.google', package_name: '', link: 'https://www.google.com/maps/dir/?api=1&destination=' },
];
export const checkAvaliableMaps = async () => pages;

export const openInMap = ({ link }: MapAppInfo, { street = '', latitude, longitude }: Destination) =>
  Linking.openURL(link + encodeURIComponent(latitude && longitude ? `${latitude},${longitude}` : street));
