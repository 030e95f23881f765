import type { GoodsDetail, ProductOption } from '@/services/product/records';

/** The product's colours or sizes; false for the one that it doesn't have. */
export interface Options {
  colorDescriptions: readonly ProductOption[] | false;
  itemSizeUnits: readonly ProductOption[] | false;
}

/** The colours or sizes that a product comes in. */
export function variantsOf({ variantType, baseOptions }: GoodsDetail): Options | undefined {
  const list = baseOptions?.[0]?.options;
  if (!list?.length) return undefined;
  if (variantType === 'ColorVariant') return { colorDescriptions: list, itemSizeUnits: false };
  return variantType === 'SizeVariant' ? { colorDescriptions: false, itemSizeUnits: list } : undefined;
}
