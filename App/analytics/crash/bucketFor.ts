import { EnvConfig } from '@/config/EnvConfig';

const hostOf = (address = '') => {
  try {
    return new URL(address).hostname;
  } catch {
    return undefined;
  }
};

/** Tells the shop's own pictures from those of others. */
export function bucketFor(address?: string): 'hybris' | 'other' {
  const host = hostOf(address);
  return host && host === hostOf(EnvConfig.HYBRIS_K7_MEDIA_URL) ? 'hybris' : 'other';
}
