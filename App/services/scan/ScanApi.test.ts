/*
 * Tests the receipt upload and the image search against a sandbox of the shop. The receipt service
 * is configured through the store, as `uploadReceipt` reads it there on each call. An empty
 * configuration is dispatched before each test, so a test that needs a path or token sets its own.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../tests/sandbox';
import { getImageSearch, uploadReceipt } from './ScanApi';

const shop = openSandbox();
const configure = (IMAGE_SEARCH: Record<string, string>) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ IMAGE_SEARCH }));
beforeEach(() => void configure({}));

const receipt = { file_type: 'image/jpeg', file_content: 'data:image/jpeg;base64, AA' };

it.each([
  ['https://receipts.example/', 'https://receipts.example/ocr/uploadReceipt', null],
  ['http://receipts.example/', 'http://localhost:8080/ocr/uploadReceipt', 'device'],
])('sends a receipt to the configured service %s, if that is secure', async (RECEIPT_PATH, url, session) => {
  // The https path is used and gets no session token. The http path is passed over for
  // `EnvConfig.RECEIPT_URL`, which does get the device token. `app-token` comes from the
  // configuration in both cases.
  configure({ RECEIPT_PATH, RECEIPT_TOKEN: 'key' });
  store.dispatch(BaseActions.setDeviceToken('device'));
  // The outcome is ignored, because this test is about the request.
  await uploadReceipt(receipt).catch(() => undefined);
  const sent = shop.requests.at(-1)!;
  expect([sent.url, sent.headers.get('app-token'), sent.headers.get('x-session-token')]).toEqual([url, 'key', session]);
  expect(await sent.json()).toEqual(receipt);
});

it('returns the product names on a receipt', async () =>
  expect((await uploadReceipt(receipt)).slice(0, 3)).toEqual(['Lemons', 'Fresh Milk', undefined]));

it('reads the products of an answer with any status code', async () => {
  const answer = { status: { code: 200, sysMessage: 'success' }, data: { products: [{ scannedName: 'Tea' }] } };
  vi.spyOn(shop.app, 'fetch').mockResolvedValueOnce(Response.json(answer));
  expect(await uploadReceipt(receipt)).toEqual(['Tea']);
});

// Without products in the answer, `productsDespite` throws the refusal on unchanged, so callers
// can read code 1201.
it("rejects an unreadable receipt with the service's error code", () =>
  expect(uploadReceipt({ ...receipt, file_content: '' })).rejects.toMatchObject({ data: { status: { code: 1201 } } }));

it('finds products for an image, and rejects an empty one', async () => {
  expect(await getImageSearch({ image: 'AA' })).not.toEqual([]);
  await expect(getImageSearch({ image: '' })).rejects.toThrow();
});
