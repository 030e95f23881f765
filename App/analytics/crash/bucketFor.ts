/*
 * Sorts addresses into two buckets by comparing parsed host names.
 */
import { EnvConfig } from '@/config/EnvConfig';

const hostOf = (address = '') => {
  try {
    return new URL(address).hostname;
  } catch {
    return undefined;
  }
};

/** Distinguishes the shop's own images from others. */
export function bucketFor(address?: string): 'hybris' | 'other' {
  const host = hostOf(address);
  // Two unparsable addresses both give undefined, which must not match.
  return host && host === hostOf(EnvConfig.HYBRIS_K7_MEDIA_URL) ? 'hybris' : 'other';
}
