import { PublicClient } from '@/services/http/clients';
import { buildPath } from '@/services/http/paths';

export interface OriginRecord {
  /** The value to use in search queries. */
  countryCode: string;
  name: string;
  itemCount: number;
}

export const FilterOriginApi = {
  /** Countries of origin of the products in a list, for example of type "category" and value "01010000". */
  getFilterOrigins: async (type: string, value: string, pageNo: number, pageSize: number) =>
    PublicClient.get<{ totalCount?: number; data?: readonly OriginRecord[] }>(
      buildPath('/item/v1.0.0/app/enrichment/origins', type),
      { params: { value, pageNo, pageSize, $config: { action: 'filter_origins' } } },
    ),
};
