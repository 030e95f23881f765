import { CryptoUtils } from '@/utils/CryptoUtils';
import type { ApiRequest, Fields } from './options';

/** Replaces the body by its ciphertext. A request that is sent again is encrypted already. */
export function encrypto(request: ApiRequest) {
  if (request.headers.has('X-Content-IV')) return;
  const { $config, ...fields } = (request.data as { params?: Fields } | undefined)?.params ?? {};
  const payload = request.action === 'image_search' ? { image: fields.image } : fields;
  const { encrypted, iv } = CryptoUtils.encrypt(CryptoUtils.convertToJSON(payload));
  request.headers.set({ 'Content-Type': 'application/json', 'X-Content-IV': iv });
  request.transformRequest = () => encrypted;
}
