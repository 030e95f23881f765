/*
 * Checks which addresses get the access token, how a download finds a free file name, and how a
 * file size is written. The copying is passed in as a mock, so no file is stored.
 */
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { saveToDownloads, formatFileSize } from './receiptDownload';
import { receiptHeaders } from './receipts';

it.each([
  ['https://k7.example/api/receipt.pdf', true],
  ['https://media.example/receipt.pdf', true],
  ['http://k7.example/api/receipt.pdf', false],
  ['https://k7.example.evil.example/receipt.pdf', false],
  ['https://shop.example/receipt.pdf', false],
])('sends the token to %s: %s', (address, expected) => {
  // `isShopDocument` reads the hosts at each call, so setting them here, after the imports, is
  // early enough.
  Object.assign(EnvConfig, { HYBRIS_K7_URL: 'https://k7.example', HYBRIS_K7_MEDIA_URL: 'https://media.example' });
  expect('Authorization' in receiptHeaders(address, 'secret')).toBe(expected);
});

it('finds a free file name for a receipt, and gives up on any other error', async () => {
  const taken = ['A1.PDF', 'A1 (1).pdf'];
  const copyToDownloads = vi.fn(async (name: string) => {
    if (taken.includes(name)) throw new Error('Failed to build Unique File');
    return `content://${name}`;
  });
  expect(await saveToDownloads({ copyToDownloads }, 'A1.PDF')).toEqual({
    name: 'A1 (2).pdf',
    location: 'content://A1 (2).pdf',
  });

  const full = vi.fn(() => Promise.reject(new Error('No space left')));
  await expect(saveToDownloads({ copyToDownloads: full }, 'A1.pdf')).rejects.toThrow('No space left');
  // A single call shows that this error leads to no second try, unlike a taken name.
  expect(full).toHaveBeenCalledTimes(1);
});

// Sizes round up: 1025 bytes are one more than 1 KB and give "2 KB". Even 0 gives "1 KB", while a
// negative or unknown size gives no text.
it.each([
  [0, '1 KB'],
  [1025, '2 KB'],
  [1_048_576, '1.00 MB'],
  [-1, ''],
  [Number.NaN, ''],
])('formats %s bytes as "%s"', (bytes, text) => expect(formatFileSize(bytes)).toBe(text));
