import type { ProductSearchResult } from '@/services/product/records';

/** The sort order that the server has applied. */
export const appliedSortOf = ({ sorts }: ProductSearchResult = {}) => sorts?.find(({ selected }) => selected)?.code;
