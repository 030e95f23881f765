import { SortType } from '@/utils/listing/SortType';

/**
 * The shop's query for the typed words, limited to a flagship store if there is one. The words are encoded like the
 * shop's own queries, because "B+C" would otherwise be read as "B C".
 */
export function keywordQuery(words: string, storeCode?: string) {
  const text = words.trim().split(':').map(encodeURIComponent).join(':');
  const store = storeCode === undefined ? '' : `:flagshipStore:${storeCode}`;
  return `${text}${text.includes(':') ? '' : ':'}${SortType.Most_relevant}${store}`;
}
