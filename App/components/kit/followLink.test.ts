import { Linking } from 'react-native';
import { expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import '@/store';
import { followLink } from './followLink';

const SHOP = EnvConfig.WEBSITE_K7_URL.replace(/\/$/, '');
const APP = `${EnvConfig.DEEP_LINK_SCHEME}BRD/newmoor`;

it.each([
  ['/en/sp/winter', 'URL', '/en/sp/winter'],
  ['en/c/1', 'URL', '/en/c/1'],
  ['//evil.example/en/c/1', 'EXURL', 'https://evil.example/en/c/1'],
  ['www.evil.example/en/c/1', 'EXURL', 'https://www.evil.example/en/c/1'],
  ['//', 'URL', '/'],
  [`${SHOP}/en/c/1?next=https://evil.example`, 'URL', `${SHOP}/en/c/1?next=https://evil.example`],
  [`https://evil.example/?${SHOP}`, 'EXURL', `https://evil.example/?${SHOP}`],
  [`${EnvConfig.DEEP_LINK_SCHEME}INAPPURL?url=https%3A%2F%2Fevil.example`, 'EXURL', 'https://evil.example'],
  [APP, 'app', APP],
  ['mailto:help@larchmart.example', 'phone', 'mailto:help@larchmart.example'],
  ['javascript:alert(1)', undefined, undefined],
  [' ', undefined, undefined],
])('%s opens as %s', (link, kind, value) => {
  const opened = vi.fn();
  setLinkRouter({
    handleModuleLink: (record) => void opened(record?.params?.contentType, record?.params?.value),
    handleDeeplinkJump: (url) => void opened('app', url),
  });
  vi.spyOn(Linking, 'openURL').mockImplementation(async (url) => void opened('phone', url));
  followLink(link);
  expect(opened.mock.calls).toEqual(kind ? [[kind, value]] : []);
});
