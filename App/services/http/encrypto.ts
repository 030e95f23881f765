/*
 * Replaces the body with the encrypted fields and sends the `iv` along in a header, which also
 * marks the request as done.
 */
import { CryptoUtils } from '@/utils/CryptoUtils';
import type { ApiRequest, Fields } from './options';

/** Encrypts the request body. A resent request is already encrypted. */
export function encrypto(request: ApiRequest) {
  if (request.headers.has('X-Content-IV')) return;
  const { $config, ...fields } = (request.data as { params?: Fields } | undefined)?.params ?? {};
  const payload = request.action === 'image_search' ? { image: fields.image } : fields;
  const { encrypted, iv } = CryptoUtils.encrypt(CryptoUtils.convertToJSON(payload));
  request.headers.set({ 'Content-Type': 'application/json', 'X-Content-IV': iv });
  // Replaces axios's own transformation, which would quote the text as a JSON string.
  request.transformRequest = () => encrypted;
}
