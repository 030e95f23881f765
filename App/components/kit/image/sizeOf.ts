import { Image } from 'react-native';
import type { Packaged } from './Picture';

const NONE = { width: 0, height: 0 };

/** A packaged picture's own size: phones look it up by its number, a browser gets it along with the address. */
export function sizeOf(picture?: Packaged): { width: number; height: number } {
  const known: unknown = typeof picture === 'number' ? Image.resolveAssetSource(picture) : picture;
  if (typeof known !== 'object' || known === null) return NONE;
  return { ...NONE, ...known };
}
