import { Linking } from 'react-native';
import type { Destination, MapAppInfo } from './mapApps';

/** A browser cannot tell which apps there are, and opens a map's page instead. */
const pages: readonly MapAppInfo[] = [
  { name: 'storeLocator.google', package_name: '', link: 'https://www.google.com/maps/dir/?api=1&destination=' },
];
export const checkAvaliableMaps = async () => pages;

export const openInMap = ({ link }: MapAppInfo, { street = '', latitude, longitude }: Destination) =>
  Linking.openURL(link + encodeURIComponent(latitude && longitude ? `${latitude},${longitude}` : street));
