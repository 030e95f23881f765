/*
 * Looks up page addresses in small sample settings and checks the group, the language and the
 * added app parameters.
 */
import { expect, it } from 'vitest';
import { webPageFor, type ProtocolType } from './protocols';

/**
 * "wrong" sits in the group that the privacy policy must not be read from.
 */
const buConfig = {
  CF: { FAQ_EN: 'https://a.example/faq', CONTACT_US_EN: 'https://a.example/contact?x=1', PRIVACY_POLICY_EN: 'wrong' },
  ZODUDERI: { FAQ_ZT: 'https://a.example/zh/faq?appwebview=true', PRIVACY_POLICY_EN: 'https://a.example/privacy' },
};
const staticContent = [{ key: 'LICENCE_AND_PERMIT_URL', value: 'https://a.example/licence' }];
const APP = 'appwebview=true&uiel=Mobile';

// A page without a configured address yields the parameters alone. "constructor" is inherited by
// every plain object, so it must not pass for a page.
it.each<[string, string, string]>([
  ['faq', 'EN', `https://a.example/faq?${APP}`],
  ['faq', 'ZT', `https://a.example/zh/faq?${APP}`],
  ['contactUs', 'EN', `https://a.example/contact?x=1&${APP}`],
  ['larchmartPrivacyPolicy', 'EN', `https://a.example/privacy?${APP}`],
  ['licenceAndPermit', 'ZT', `https://a.example/licence?${APP}`],
  ['social', 'EN', `?${APP}`],
  ['constructor', 'EN', `?${APP}`],
])('finds the URL of %s in %s: %s', (type, lang, address) => {
  expect(webPageFor(type as ProtocolType, { lang, buConfig, staticContent }).address).toBe(address);
});
