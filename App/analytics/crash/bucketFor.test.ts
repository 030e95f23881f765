/*
 * Checks that bucketFor compares host names, not text that merely occurs in an address.
 */
import { expect, it } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { bucketFor } from './bucketFor';

it("recognises the shop's images by their host only", () => {
  EnvConfig.HYBRIS_K7_MEDIA_URL = 'https://media.shop.example/medias';
  const buckets = [
    'https://MEDIA.shop.example/tea.jpg',
    'https://other.example/media.shop.example',
    '/medias/tea.jpg',
    undefined,
  ].map(bucketFor);
  expect(buckets).toEqual(['hybris', 'other', 'other', 'other']);
  // Neither address parses now, and two missing hosts must not count as equal.
  EnvConfig.HYBRIS_K7_MEDIA_URL = '';
  expect(bucketFor('')).toBe('other');
});
