import { SortType } from '@/utils/listing/SortType';

/**
 * The shop's query for what somebody has typed, with the flagship store that it stays in. The words are encoded as the
 * shop does it, or "B+C" would be read as "B C".
 */
export function wordsQuery(words: string, storeCode?: string) {
  const text = words.trim().split(':').map(encodeURIComponent).join(':');
  const store = storeCode === undefined ? '' : `:flagshipStore:${storeCode}`;
  return `${text}${text.includes(':') ? '' : ':'}${SortType.Most_relevant}${store}`;
}
