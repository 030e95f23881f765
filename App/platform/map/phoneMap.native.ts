import { Platform } from 'react-native';
import settings from '../../../settings.json';
import { googleMap } from './googleMap';

const { mapKeys }: { appKey: string; mapKeys?: Readonly<Record<string, string>> } = settings;
const hasKey = Boolean(mapKeys?.[Platform.OS]);

/** The phone's own map, which wants a key from its maker. */
export const phoneMap = () => (hasKey ? googleMap : undefined);
