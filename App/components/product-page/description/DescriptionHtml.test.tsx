import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import * as LoginUtils from '@/store/account/LoginUtils';
import { navigationAfter, configure } from '../../../../tests/links';
import { DescriptionHtml } from './DescriptionHtml';

const SHOP = EnvConfig.WEBSITE_K7_URL.replace(/\/$/, '');
const LOGIN = '?ssotoken=T&cfid=M1';

it.each<[link: string, ...places: unknown[]]>([
  [`${EnvConfig.DEEP_LINK_SCHEME}PLPC/1001${LOGIN}`],
  [`${SHOP}/en/c/1001${LOGIN}`, ['ProductListing', { categoryCode: '1001' }]],
  ['/en/c/1001', ['ProductListing', { categoryCode: '1001' }]],
  ['https://maker.example/care', 'https://maker.example/care'],
  ['mailto:care@maker.example', 'mailto:care@maker.example'],
])("a supplier's link to %s can open a page, but never logs the shopper in", async (link, ...places) => {
  configure({ config: { ENABLE_CF_SINGLE_SIGN_ON: true } });
  const ssoLogin = vi.spyOn(LoginUtils, 'ssoLogin').mockClear().mockResolvedValue(undefined);
  render(<DescriptionHtml value={`<a href="${link.replace('&', '&amp;')}">More</a>`} width={300} />);
  expect(await navigationAfter(() => fireEvent.click(screen.getByText('More')))).toEqual(places);
  expect(ssoLogin).not.toHaveBeenCalled();
});
