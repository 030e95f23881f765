import { safeDecode } from '@/utils/text';

/**
 * Decodes a query. Its fields were either typed ("A+ Foods") or encoded by the server ("A%2B+Foods"), where "+" is a
 * space and always has a word after it. Parts of the app write a real plus as "@#$".
 */
export const decodeQuery = (query: string) =>
  query
    .split(':')
    .map((field) => safeDecode(field.replace(/\+(?=[^+\s])/g, ' ')).replaceAll('@#$', '+'))
    .join(':');
