import { useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useAnswer } from '@/components/kit/useAnswer';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import { uploadReceipt } from '@/services/scan/ScanApi';
import type { ReceiptParams } from '@/services/scan/records';
import { reportFailure } from './reportFailure';

/** What may be meant by one line of the receipt, the most likely first. */
export interface Line {
  keyword: string;
  products: readonly [Product, ...Product[]];
}
interface Outcome {
  lines: readonly Line[];
  /** The picture shows no receipt, or not well enough. */
  isUnreadable?: boolean;
}

const UNREADABLE = 1201;

const search = async (keywordList: readonly (string | undefined)[], excludeProduct: readonly string[] = []) => {
  const { resultDataList = [] } = await ProductApi.searchReceiptScanProducts({ keywordList, excludeProduct });
  return resultDataList.flatMap(({ keyword, products: [first, ...others] = [] }): Line[] =>
    first ? [{ keyword: keyword ?? '', products: [first, ...others] }] : [],
  );
};

async function read(receipt: ReceiptParams, listId?: string): Promise<Outcome> {
  let names;
  try {
    names = await uploadReceipt(receipt);
  } catch (error) {
    const { status } = ((error ?? {}) as Partial<ApiError>).data ?? {};
    return { lines: [], isUnreadable: (status as { code?: number } | undefined)?.code === UNREADABLE };
  }
  try {
    const lines = await search(names);
    if (lines.length) FAEventLogger.sendScanSearchViewItemListEventLog(lines, listId);
    return { lines };
  } catch (error) {
    reportFailure(error);
    return { lines: [] };
  }
}

/** Has the receipt read once, and finds its products. */
export const useReceipt = (receipt: ReceiptParams | undefined, listId?: string) =>
  useAnswer({
    key: receipt && 'receipt',
    isPublic: true,
    ask: async (): Promise<Outcome> => (receipt ? read(receipt, listId) : { lines: [] }),
  });

/** Products like those found. They are looked for once a line is seen, because many lines never are. */
export function useSimilar() {
  const [similar, setSimilar] = useState<Readonly<Record<string, Line['products']>>>({});
  const [see] = useState(() => {
    const asked = new Set<string>();
    const find = async ({ keyword, products: [match] }: Line) => {
      asked.add(keyword);
      const [found] = await search([keyword], match.code ? [match.code] : []);
      if (found) setSimilar((known) => ({ ...known, [keyword]: found.products }));
    };
    return ({ viewableItems }: { viewableItems: readonly { item: Line }[] }) => {
      for (const { item } of viewableItems) if (!asked.has(item.keyword)) void find(item).catch(reportFailure);
    };
  });
  return { similar, see };
}
