import axios, { type AxiosError } from 'axios';
import { Env, getEnv } from '@/config/EnvConfig';
import AppStore from '@/store/AppStore';
import { md5 } from '@/utils/CryptoUtils';
import { nullToUndefined } from '@/utils/nullToUndefined';
import settings from '../../../settings.json';
import type { MaterialAdData, MaterialBannerItem } from './advertising';

const { test, production, provisionKey, signingKey } = settings.advertisingClient;

/**
 * The HTTP client for the external advertising platform. It bypasses the app's HTTP interceptors, which would add data
 * about the shopper. Cookies would too, and phones send them by default.
 */
export const materialRequest = axios.create({ timeout: 30_000, withCredentials: false });
// An axios error contains the whole request, including secrets, and could be logged.
materialRequest.interceptors.response.use(
  (answer) => ({ ...answer, data: nullToUndefined(answer.data) }),
  ({ message, code }: AxiosError) => {
    throw { message, code };
  },
);

export function getMaterialAdTokenApiParam() {
  const isTest = [Env.SIT, Env.UAT].some((name) => name === getEnv());
  const { clientId, clientSecret } = isTest ? test : production;
  return {
    grant_type: 'client_credentials',
    provision_key: provisionKey,
    client_id: clientId,
    client_secret: clientSecret,
  };
}
/** Without the platform's credentials the app shows no advertisements; everything else works. */
export const hasMaterialAds = () => Boolean(signingKey) && Object.values(getMaterialAdTokenApiParam()).every(Boolean);

/** The part of the token response that is saved on the device. */
export interface MaterialToken {
  data?: { access_token?: string; expires_in?: number };
  headers?: { date?: string };
}

const DAY = 24 * 3600 * 1000;

/** A token is renewed a day before it expires. */
export function shouldCallGetMaterialFullAdToken({ data, headers }: MaterialToken) {
  const issued = Date.parse(headers?.date ?? '');
  const expiry = issued + (data?.expires_in ?? 0) * 1000;
  return Number.isNaN(issued) || Date.now() > expiry - DAY;
}

/** This app's ID on the advertising platform. */
const APP_ID = 190;

export function getMaterialAdApiHeader(accessToken: string) {
  const timestamp = Math.floor(Date.now() / 1000);
  return {
    appid: APP_ID,
    timestamp,
    sign: md5(`${signingKey}${timestamp}`),
    Authorization: `bearer ${accessToken}`,
  };
}

type OneOrMore = string | readonly string[];

/** Requests advertisements for every combination of page type and page. */
export function getMaterialAdApiBody(language: 'en' | 'zh-hk', pageCategory: OneOrMore, pageTypeCode?: OneOrMore) {
  const id = Date.now();
  const codes = pageTypeCode === undefined ? [undefined] : [pageTypeCode].flat();
  return {
    id,
    user: { visible_card_num: AppStore.getState().base.profileInfo?.loyaltyInformation?.memberNumber ?? '' },
    device: { language },
    imp: [pageCategory]
      .flat()
      .flatMap((page_category) => codes.map((page_type_code) => ({ id, page_category, page_type_code }))),
  };
}

/** Converts advertisements to the shop's own banner format. Those without an image are skipped. */
export const formMaterialHomeContentData = (
  data: MaterialAdData | undefined,
  accessToken: string,
): MaterialBannerItem[] =>
  (data?.seatbid?.[0]?.bid ?? []).flatMap(({ adm = {}, cm, pm, data: { id = '' } = {} }) => {
    const [picture] = adm.pic_urls ?? [];
    if (!picture) return [];
    const { title, landing_page: page, landing_type: kind } = adm;
    const link = {
      path: kind,
      previewName: title,
      name: title,
      label: title,
      landingRefValue: page,
      id: page,
      params: { contentType: kind, label: title, value: page },
      accessToken,
    };
    return {
      uri: { en: picture, zt: picture },
      targetConfigV2: { en: link, zt: link },
      onClickEvent: cm?.[0],
      onShowEvent: pm?.[0],
      accessToken,
      creative_name: adm.creative_name,
      id,
      page_category: adm.page_category ?? '',
      page_index: adm.page_index ?? 0,
    };
  });
