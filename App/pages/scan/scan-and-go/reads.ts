import type { ScannedCode } from '@/components/scan/Scan';

const LONGEST_CODE = 14;

/** What a scanned code means while the shopper is in a store. */
export function classifyScannedCode({ data, type, isStore }: ScannedCode): 'nothing' | 'product' | 'store' | 'invalid' {
  if (!data || !type) return 'nothing';
  if (isStore) return 'store';
  if (!/^\s*[+-]?\d/.test(data)) return type === 'code-128' ? 'invalid' : 'store';
  return data.length > LONGEST_CODE ? 'invalid' : 'product';
}
