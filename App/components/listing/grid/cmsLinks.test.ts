import { expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { getCMSParams, getCMSParamsToLink } from './cmsLinks';

it.each([
  ['{"path":"a"}', [[{ path: 'a' }]]],
  ['[{"path":"a"},{"path":"b"}]', [[{ path: 'a' }]]],
  ['[]', []],
  ['0', []],
  ['{bad', []],
  [undefined, []],
])('follows the link in %s, if there is one', (value, links) => {
  const handleModuleLink = vi.fn();
  setLinkRouter({ handleModuleLink });
  getCMSParamsToLink(value);
  expect(handleModuleLink.mock.calls).toEqual(links);
});

it.each([
  ['ProductDetail', { itemCode: '7' }],
  ['ProductListing', { categoryCode: '7', comeFrom: 'cms' }],
  ['Home', {}],
  ['Checkout', undefined],
])('returns the parameters for the screen %s: %j', (name, params) => expect(getCMSParams(name, '7')).toEqual(params));
