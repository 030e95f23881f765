import type { FastStore } from '@/platform/storage';
import { inBackground } from '../client/allInBackground';
import { lowercaseList } from '../events/items';
import type { ItemListRef } from '../events/records';

export interface ProductLogRecord {
  /** When the product was selected in the list. */
  timestamp: number;
  product?: (ItemListRef & { item_id?: string; item_name?: string; item_variant?: string }) | null;
}
type Records = readonly ProductLogRecord[];

const HOUR = 3_600_000;
const RECORDS_KEY = 'records';
const LAST_CLEARED_KEY = 'lastClearedTimestamp';

function parseJson(text = '[]'): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return [];
  }
}
const listIn = (value: unknown) => (Array.isArray(value) ? (value as Records) : []);

/** Stores the selected products, oldest first. */
export function createListMemory(storage: FastStore) {
  // If the device's storage is full, only the attribution is lost, not the events.
  const saveRecords = (records: Records) => inBackground(() => storage.set(RECORDS_KEY, JSON.stringify(records)));
  return {
    read: () => listIn(parseJson(storage.getString(RECORDS_KEY))),
    write: saveRecords,
    /** Deletes entries that are too old for attribution, at most once a day. */
    clearOutdated: () => {
      const now = Date.now();
      const oldest = now - 25 * HOUR;
      const lastTime = Number.parseInt(storage.getString(LAST_CLEARED_KEY) ?? '', 10);
      if (lastTime > oldest && lastTime <= now) return;
      const saved = parseJson(storage.getString(RECORDS_KEY));
      // An earlier version of the app wrapped the list.
      const records = listIn((saved as { data?: unknown } | null)?.data ?? saved);
      saveRecords(records.filter((record) => record?.timestamp >= oldest));
      storage.set(LAST_CLEARED_KEY, String(now));
    },
  };
}

export const isRecordOfProduct = (code?: string) => (record: ProductLogRecord) => record.product?.item_id === code;
export const isRecordOfVariant = (variant: string) => (record: ProductLogRecord) =>
  record.product?.item_variant?.toLowerCase() === variant.toLowerCase();

/** The list in which a product was found: "nothing" if the record has expired, and "others" if no list is known. */
export function listFoundIn(record?: ProductLogRecord, given?: ItemListRef) {
  if (record && record.timestamp < Date.now() - 24 * HOUR)
    return { item_list_id: 'nothing', item_list_name: 'nothing' };
  const { item_list_id, item_list_name } = record?.product ?? {};
  return lowercaseList(
    { item_list_id: item_list_id || given?.item_list_id, item_list_name: item_list_name || given?.item_list_name },
    'others',
  );
}

/** Records are matched by size text, so products of the same size share the oldest record. */
export const getItemListDataBaseOnRecord = (records: Records, product: { item_variant: string }, given?: ItemListRef) =>
  listFoundIn(records.find(isRecordOfVariant(product.item_variant)), given);

/**
 * Removes the records of products that have left the cart: by variant or code, or by `ids` if a record has no variant.
 */
export const filterRecordsToKeep = (records: Records, ids: readonly string[], variantsOrCodes: readonly string[]) =>
  records.filter(({ product }) => {
    if (!product) return true;
    const { item_id = '', item_variant } = product;
    const gone = item_variant ? variantsOrCodes : ids;
    return !gone.some((one) => one && (one === item_variant || item_id.includes(one)));
  });
