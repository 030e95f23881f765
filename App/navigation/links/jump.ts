import { callTrackOmguk } from '@/analytics/affiliate/AffiliateTracking';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import AppStore from '@/store/AppStore';
import AccountActions from '@/store/account/slice';
import OrderActions from '@/store/orders/slice';
import { isLmtDomain } from '@/utils/links/webShop';
import { NavigationService } from '../NavigationService';
import {
  handleDeeplinkJump as follow,
  handleFullScreenAdLink,
  handleModuleLink,
  linkServices,
  type LinkRouter,
} from './DeepLinkRouter';
import { openVoucher } from './eVoucher';
import { carriedAddress, decoded, isAppLink, parseUrl } from './readLink';

interface Link extends ReturnType<typeof parseUrl> {
  url: string;
  comeFrom?: string;
}
type Rule = readonly [fits: (link: Link) => unknown, follow: (link: Link) => void];

const language = () => (AppStore.getState().base.session?.lang === 'EN' ? 'en' : 'zh_HK');

const contains =
  (...words: string[]) =>
  ({ routeName }: Link) =>
    words.some((word) => routeName.includes(word));
const after = ({ routeName }: Link, word: string) => routeName.split(`${word}/`)[1];

/** A link of the loyalty programme signs its member in and then leads on, without the token. */
function signIn({ url, params: { ssotoken = '', cfid = '' } }: Link) {
  const goOn = () => void follow(url.split('?')[0]);
  const { ssoLogin } = linkServices;
  if (!ssoLogin) return goOn();
  AppStore.dispatch(AccountActions.setIsSsoLoginInProgress(true));
  // Nobody is led on who has refused, or could not be signed in; the login has said so itself.
  ssoLogin(ssotoken, cfid).then(goOn, () => undefined);
}

function openOrder({ routeName, comeFrom }: Link) {
  const [contentType, value] = routeName.split('/');
  handleModuleLink({ params: { contentType, value, comeFrom } });
}

function openPage({ url, params: { sskey }, comeFrom }: Link) {
  if (sskey) {
    AppStore.dispatch(OrderActions.setSsKey(sskey));
    callTrackOmguk(sskey);
  }
  const value = carriedAddress(url);
  handleModuleLink({ params: { contentType: 'URL', value, lang: language(), routeFrom: comeFrom } });
}

/** Some links carry a page for each language, as JSON. One that cannot be read leads nowhere. */
function openPageInLanguage({ url, routeName, comeFrom }: Link) {
  try {
    const pages = JSON.parse(decoded(url.split('url=')[1] ?? '')) as Readonly<Record<string, string>> | null;
    const value = pages?.[language()];
    if (!value) return;
    if (routeName.includes('INAPPURL'))
      handleModuleLink({ params: { contentType: 'URL', value, lang: language(), routeFrom: comeFrom } });
    else handleFullScreenAdLink(`${EnvConfig.DEEP_LINK_SCHEME}EXURLWITHMULTILANG/${value}`);
  } catch {
    // The shopper stays here.
  }
}

/** The first rule that fits decides. From "SEARCH" on they only see links without a query. */
const rules: readonly Rule[] = [
  [({ query }) => FeatureFlags.enableCfSingleSignOn() && query?.includes('ssotoken'), signIn],
  [contains('URLWITHMULTILANG'), openPageInLanguage],
  [contains('ORDER_ONLINESURVEY', 'ORDERDTL'), openOrder],
  // Whoever sends it, only the server's answer says whether something was paid.
  [contains('octopusPaySuccess'), ({ query = '' }) => linkServices.paymentReturn?.('Octopus', query)],
  [
    contains('paymeSuccess', 'wechatPaySuccess'),
    ({ url }) => linkServices.paymentReturn?.('EFT', url.split('?').find((piece) => piece.includes('payId')) ?? ''),
  ],
  [({ url, routeName }) => (isAppLink(url) ? routeName.includes('INAPPURL') : isLmtDomain(url)), openPage],
  [
    ({ routeName, params }) => routeName.includes('register/linkcard/verify') && params.upgradeToken,
    ({ params }) => handleModuleLink({ params: { contentType: 'INAPPURL', params } }),
  ],
  [({ query }) => query !== undefined, ({ url }) => handleFullScreenAdLink(url)],
  [contains('SEARCH'), () => NavigationService.navigate('Search')],
  [contains('BAG'), () => NavigationService.navigate('Cart')],
  [
    contains('GRABCOUPON', 'grab-coupon'),
    (link) => {
      const openDetails = after(link, 'GRABCOUPON');
      NavigationService.navigate('GrabCoupon', openDetails ? { openDetails } : undefined);
    },
  ],
  [
    contains('scanstore'),
    (link) => NavigationService.navigate('ScanAndGoScan', { scanResult: after(link, 'scanstore') }),
  ],
  [contains('HOMEEXPRESS'), () => handleModuleLink({ params: { contentType: 'HOMEEXPRESS', mode: 'express' } })],
  [contains('WISHLIST'), () => NavigationService.navigate('WishList')],
  [contains('EVOUCHER_DETAIL'), (link) => openVoucher(after(link, 'EVOUCHER_DETAIL') ?? '')],
  [contains('REGI'), () => handleModuleLink({ params: { contentType: 'REGISTER' } })],
  [() => true, ({ url }) => handleFullScreenAdLink(url)],
];

export const handleDeeplinkJump: LinkRouter['handleDeeplinkJump'] = (url, _, comeFrom) => {
  if (!url) return false;
  const link = { ...parseUrl(url), url, comeFrom };
  rules.find(([fits]) => fits(link))?.[1](link);
  return undefined;
};
