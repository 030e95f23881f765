import { useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { logError } from '@/analytics/events/logError';
import { useAnswer } from '@/components/kit/useAnswer';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import type { ReceiptParams } from '@/services/scan/records';
import { uploadReceipt } from '@/services/scan/ScanApi';

/** The products that a line of the receipt may refer to, the most likely first. */
export interface Line {
  keyword: string;
  products: readonly [Product, ...Product[]];
}
interface Outcome {
  lines: readonly Line[];
  /** The image shows no receipt, or is not legible. */
  isUnreadable?: boolean;
}

const UNREADABLE_CODE = 1201;

/** Only this search has the price before a reduction in `zuduOldPrice`, and the reduced one in `zuduPrice`. */
const withUsualPrices = ({ zuduOldPrice, ...product }: Product): Product =>
  zuduOldPrice
    ? { ...product, zuduPrice: zuduOldPrice, zuduMarkDownPrice: product.zuduMarkDownPrice ?? product.zuduPrice }
    : product;

const search = async (keywordList: readonly (string | undefined)[], excludeProduct: readonly string[] = []) => {
  const { resultDataList = [] } = await ProductApi.searchReceiptScanProducts({ keywordList, excludeProduct });
  return resultDataList.flatMap(({ keyword, products = [] }): Line[] => {
    const [first, ...others] = products.map(withUsualPrices);
    return first ? [{ keyword: keyword ?? '', products: [first, ...others] }] : [];
  });
};

/** Reads the receipt and searches for its products. The large upload is not repeated if only the search has failed. */
function createReader(receipt?: ReceiptParams) {
  let names: Awaited<ReturnType<typeof uploadReceipt>> | undefined;
  return async (listId?: string): Promise<Outcome> => {
    if (!receipt) return { lines: [] };
    try {
      names ??= await uploadReceipt(receipt);
      const lines = await search(names);
      if (lines.length) FAEventLogger.sendScanSearchViewItemListEventLog(lines, listId);
      return { lines };
    } catch (error) {
      const { status } = ((error ?? {}) as Partial<ApiError>).data ?? {};
      if ((status as { code?: number } | undefined)?.code === UNREADABLE_CODE) return { lines: [], isUnreadable: true };
      logError(error);
      throw error;
    }
  };
}

/** Reads the receipt once, and finds its products. */
export function useReceipt(receipt: ReceiptParams | undefined, listId?: string) {
  const [readReceipt] = useState(() => createReader(receipt));
  return useAnswer({ key: receipt && 'receipt', isPublic: true, request: () => readReceipt(listId) });
}

/** Products similar to those found. They are requested when a line comes into view, because many lines never do. */
export function useSimilarProducts() {
  const [similar, setSimilar] = useState<Readonly<Record<string, Line['products']>>>({});
  const [requestSimilar] = useState(() => {
    const requestedKeywords = new Set<string>();
    const findSimilar = async ({ keyword, products: [match] }: Line) => {
      requestedKeywords.add(keyword);
      const [similarLine] = await search([keyword], match.code ? [match.code] : []);
      if (similarLine) setSimilar((known) => ({ ...known, [keyword]: similarLine.products }));
    };
    return ({ viewableItems }: { viewableItems: readonly { item: Line }[] }) => {
      for (const { item } of viewableItems)
        if (!requestedKeywords.has(item.keyword)) void findSimilar(item).catch(logError);
    };
  });
  return { similar, requestSimilar };
}
