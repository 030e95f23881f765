import type { GoodsDetail, ProductOption } from '@/services/product/records';

/** What the shopper chooses between. */
const KINDS = { ColorVariant: 'color', SizeVariant: 'size' } as const;
export type OptionKind = (typeof KINDS)[keyof typeof KINDS];

export interface Options {
  kind: OptionKind;
  list: readonly ProductOption[];
}

/** The colours or sizes that a product comes in. */
export function optionsOf({ variantType, baseOptions }: GoodsDetail): Options | undefined {
  const kind = variantType && Object.hasOwn(KINDS, variantType) && KINDS[variantType as keyof typeof KINDS];
  const list = baseOptions?.[0]?.options;
  return kind && list?.length ? { kind, list } : undefined;
}
