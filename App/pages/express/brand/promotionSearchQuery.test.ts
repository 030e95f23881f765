import { expect, it } from 'vitest';
import { promotionSearchQuery } from './promotionSearchQuery';

const banner = 'ExpressHeroBannerModule';

it.each([
  [{ brandCode: 'B1' }, '::productBrandCode:B1'],
  [{ brandCode: 'B1', name: 'Pell & Dorrit' }, '::productBrandCode:Pell & Dorrit'],
  [{ value: 'C1', brandCode: 'B1' }, '::category:C1'],
  [{ value: 'C1', comeFrom: banner, brandCode: 'B1' }, '::productBrandCode:B1'],
  [{ value: 'C1', comeFrom: banner }, undefined],
  [{ value: 'P1', contentType: 'HDEPLPP', comeFrom: banner, brandCode: 'B1' }, '::allPromotionCodes:P1'],
  [{ value: 'C1', contentType: 'HDEPLPAC', comeFrom: banner }, '::allCategories:C1'],
  [{ value: 'P1&storeNumber=9', contentType: 'HDEPLPP' }, '::allPromotionCodes:P1'],
  [{ contentType: 'HDEPLPP' }, undefined],
])('turns %j into the query %s', (params, query) => expect(promotionSearchQuery(params)).toBe(query));
