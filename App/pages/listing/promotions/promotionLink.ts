import { safeDecode } from '@/utils/text';

/**
 * Reads the promotion in a URL of the web shop: the code of a page for one brand, or the label of a page for several.
 */
export function readPromotionLink(url = '') {
  const [path = ''] = url.split(/[?#]/);
  const code = /\/sp\/([\w-]+)/.exec(path)?.[1];
  if (code) return { code, isSingle: true };
  const label = /.*\/mp\/([^/]+)/.exec(path)?.[1];
  const name = safeDecode(label ?? '');
  if (!name) return undefined;
  return { code: name.includes('/mp/') ? name : `/mp/${name}`, isSingle: false };
}
