import { PublicClient } from '@/services/http/clients';
import { pathOf } from '@/services/http/paths';

export interface OriginRecord {
  /** As it is in a search. */
  countryCode: string;
  name: string;
  itemCount: number;
}

export const FilterOriginApi = {
  /** Where the products of a list come from, such as those of the type "category" with the value "01010000". */
  getFilterOrigins: async (type: string, value: string, pageNo: number, pageSize: number) =>
    PublicClient.get<{ totalCount?: number; data?: readonly OriginRecord[] }>(
      pathOf('/item/v1.0.0/app/enrichment/origins', type),
      { params: { value, pageNo, pageSize, $config: { action: 'filter_origins' } } },
    ),
};
