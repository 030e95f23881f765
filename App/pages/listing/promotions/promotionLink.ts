import { decoded } from '@/utils/text';

/** What an address of the web shop names: the promotion of one brand by its code, or a page of several by its label. */
export function readPromotionLink(url = '') {
  const [path = ''] = url.split(/[?#]/);
  const code = /\/sp\/([\w-]+)/.exec(path)?.[1];
  if (code) return { code, isSingle: true };
  const name = decoded(/.*\/mp\/([^/]+)/.exec(path)?.[1] ?? '');
  if (!name) return undefined;
  return { code: name.includes('/mp/') ? name : `/mp/${name}`, isSingle: false };
}
