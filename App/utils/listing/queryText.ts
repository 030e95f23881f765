import { decoded } from '@/utils/text';

/**
 * A query's fields come from a keyboard ("A+ Foods") or from the shop, which encodes them ("A%2B+Foods"): there "+" stands
 * for a blank, so it always has a word behind it. Parts of the app write a real plus as "@#$".
 */
export const plainQuery = (query: string) =>
  query
    .split(':')
    .map((field) => decoded(field.replace(/\+(?=[^+\s])/g, ' ')).replaceAll('@#$', '+'))
    .join(':');
