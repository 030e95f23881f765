import { EnvConfig, getEnv } from '@/config/EnvConfig';
import { inLanguage } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';

type Path = string | null | undefined;

const isWebAddress = (path: string) => /^https?:\/\//.test(path);
const onHost = (host: string, path: string) => {
  if (isWebAddress(path)) return path;
  return path.startsWith('/') ? host + path : `${host}/${path}`;
};

/** The full URL of an image on the commerce platform. */
export const parseUrl = (path: Path) => (path ? onHost(EnvConfig.HYBRIS_K7_URL, path) : false);
export {
  parseUrl as categoryIconSize,
  parseUrl as goodCardSize,
  parseUrl as goodListCardSize,
  parseUrl as hotBrandSize,
  parseUrl as hybrisSwiperModuleSize,
  parseUrl as subCategorySize,
};

export const webviewUrlHasDomain = (path: Path, domain = EnvConfig.HYBRIS_K7_URL) => (path ? onHost(domain, path) : '');

const shopDomain = () =>
  String(AppStore.getState().base.buConfig?.ESTORE?.ESTORE_URL_DOMAIN || EnvConfig.WEBSITE_K7_URL);

/** The URL of a page in the web shop; a path from the root is prefixed with the language. */
export function webviewUrlHasDomainV2(path: Path, lang?: string, domain = shopDomain()) {
  if (!path?.startsWith('/')) return webviewUrlHasDomain(path, domain);
  return `${domain.replace(/\/$/, '')}/${inLanguage({ en: 'en', zt: 'zh-hk' }, lang)}${path}`;
}

/** The production media host has each image in several sizes, named "name_80x80.jpg". */
export function imageCropper({ url, width, height }: { url?: string; width: number; height: number }) {
  if (!url) return false;
  if (getEnv() !== 'PROD') return isWebAddress(url) ? url : EnvConfig.HYBRIS_K7_URL + url;
  return url.replace(/\.(?=[^.]*$)/, `_${width}x${height}.`);
}

/** The default image if the server does not have this one. */
export async function checkUrl(source?: { uri?: string }) {
  if (!source) return '';
  if (!source.uri) return undefined;
  const { status } = await fetch(source.uri);
  return status === 200 ? undefined : Images.defaultProductImage;
}
