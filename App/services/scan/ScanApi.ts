import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import type { ApiError, ApiResult } from '@/services/http/options';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { isTrustedHost } from '@/utils/links/url';
import type { ReceiptParams } from './records';

interface PhotoAnswer {
  status?: { code?: number | string };
  data?: readonly Product[];
}
const FOUND = 1000;

/** Finds products that look like a photo, which is sent as Base64. */
export async function getImageSearch(params: { image: string }): Promise<readonly Product[]> {
  const { data } = await MemberClient.json<ApiResult<PhotoAnswer>>(
    `${EnvConfig.AppSchema}/products/imageSearch`,
    { params: { ...params, $config: { newApi: true, encryption: true, action: 'getImageSearch' } } },
    { isSecret: true },
  );
  if (Number(data.status?.code) !== FOUND) throw new Error();
  return data.data ?? [];
}

interface ReceiptAnswer {
  data?: { products?: readonly { scannedName?: string }[] };
}
/** The service has its own status codes, which the client may take for an error even if the answer has products. */
function productsDespite(refusal: ApiError): ReceiptAnswer {
  const answer = refusal.data as ReceiptAnswer | undefined;
  if (answer?.data?.products) return answer;
  throw refusal;
}

/** The product names on a receipt, in order. Lines that could not be read are undefined. */
export async function uploadReceipt(receipt: ReceiptParams) {
  const { RECEIPT_PATH, RECEIPT_APPID, RECEIPT_TOKEN } = AppStore.getState().base.buConfig?.IMAGE_SEARCH ?? {};
  const moved = typeof RECEIPT_PATH === 'string' && isTrustedHost(RECEIPT_PATH) ? RECEIPT_PATH : undefined;
  const url = `${moved ?? EnvConfig.RECEIPT_URL}ocr/uploadReceipt`;
  const answer = await MemberClient.json<ReceiptAnswer>(url, receipt, {
    stopHandle: true,
    isSecret: true,
    headers: {
      'app-id': String(RECEIPT_APPID ?? 'lmt'),
      'app-token': String(RECEIPT_TOKEN ?? EnvConfig.RECEIPT_TOKEN),
    },
  }).catch(productsDespite);
  return (answer.data?.products ?? []).map(({ scannedName }) => scannedName);
}
