import type { ProductSearchResult } from '@/services/product/records';

/** The order that the shop has put an answer's products in. */
export const sortOf = ({ sorts }: ProductSearchResult = {}) => sorts?.find(({ selected }) => selected)?.code;
