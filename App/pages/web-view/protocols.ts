import { isEnglish, type TextKey } from '@/i18n';
import type { BuConfig } from '@/services/base/records';
import type { StaticContentEntry } from '@/services/home/records';

/** Key of the static text that contains the URL of the licences. */
export const LICENCES_URL_KEY = 'LICENCE_AND_PERMIT_URL';

interface Page {
  title: TextKey;
  /** Name of the setting that contains the URL, without its language suffix. */
  setting?: string;
  /** The group of the English setting; all Chinese ones are in "ZODUDERI". */
  group?: string;
}

/** Terms, policies and the like: each page with its title. */
const pages = {
  cashleafTerms: { title: 'signUp.cashleafTermsAndConditions', setting: 'TERM_AND_CONDITION_CF' },
  privacyPolicy: { title: 'signUp.privacyPolicy', setting: 'PRIVACY_POLICY_CF' },
  onlinePurchaseTerms: {
    title: 'signUp.termsAndConditionsOnlinePurchase',
    setting: 'TERM_AND_CONDITION',
    group: 'ZODUDERI',
  },
  aboutLARCH: { title: 'mySetting.aboutLARCH', setting: 'ABOUT_LMT' },
  qualityAssurance: { title: 'protocol.QualityAssurance', setting: 'QUALITY_ASSURANCE' },
  licenceAndPermit: { title: 'mySetting.licenceAndPermit' },
  social: { title: 'mySetting.social', setting: 'SOCIAL_RESPONSIBILITY' },
  storeLocator: { title: 'protocol.StoreLocator', setting: 'STORE_LOCATOR' },
  contactUs: { title: 'mySetting.contactUs', setting: 'CONTACT_US' },
  faq: { title: 'mySetting.FAQ', setting: 'FAQ' },
  disclaimerNotice: { title: 'mySetting.disclaimerNotice', setting: 'DISCLAIMER_NOTICE' },
  accessibilityStatement: { title: 'mySetting.accessibilityStatement', setting: 'ACCESSIBILITY_STATEMENT' },
  corporateDetails: { title: 'mySetting.corporateDetails', setting: 'CORPORATE_INFORMATION' },
  larchmartPrivacyPolicy: { title: 'signUp.privacyPolicy', setting: 'PRIVACY_POLICY', group: 'ZODUDERI' },
} satisfies Record<string, Page>;
export type ProtocolType = keyof typeof pages;

export interface Sources {
  lang?: string;
  buConfig?: BuConfig;
  staticContent: readonly StaticContentEntry[];
}

function addressOf({ setting, group = 'CF' }: Page, { lang, buConfig, staticContent }: Sources) {
  if (!setting) return staticContent.find(({ key }) => key === LICENCES_URL_KEY)?.value;
  return isEnglish(lang) ? buConfig?.[group]?.[`${setting}_EN`] : buConfig?.ZODUDERI?.[`${setting}_ZT`];
}

/** The web shop renders pages for the app if these parameters are set. */
const withAppParams = (address: string) =>
  address.includes('appwebview=true')
    ? `${address}&uiel=Mobile`
    : `${address}${address.includes('?') ? '&' : '?'}appwebview=true&uiel=Mobile`;

/** A page's title and URL. An unknown type has neither. */
export function webPageFor(type: ProtocolType, sources: Sources) {
  const page: Page | undefined = Object.hasOwn(pages, type) ? pages[type] : undefined;
  const address = page && addressOf(page, sources);
  return { title: page?.title ?? '', address: withAppParams(String(address ?? '')) };
}
