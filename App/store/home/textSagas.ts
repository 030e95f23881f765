import { call, put } from 'typed-redux-saga';
import { inLanguage } from '@/i18n';
import { CmsApi } from '@/services/home/CmsApi';
import { ignoringErrors } from '../base/ignoringErrors';
import type { Workers } from '../watch';
import CustomModuleActions from './slice';

/** Loads the shop's longer texts, such as its terms, in the current language unless `lang` is given. */
export function* loadStaticContent(lang?: 'en' | 'zt') {
  const { data } = yield* call(CmsApi.getTNC, { platform: 'ANDROID', lang });
  const texts = data.data;
  if (!texts) return;
  const terms = texts.find(({ category }) => category === 'CHECKOUT_TNC_AGREEMENT')?.value;
  if (terms) yield* put(CustomModuleActions.setTncAgreement(terms));
  yield* put(CustomModuleActions.setStaticContent(texts));
}

export const getTnc = ignoringErrors(function* ({ param }: ReturnType<typeof CustomModuleActions.getTnc>) {
  yield* loadStaticContent(inLanguage({ en: 'en', zt: 'zt' }, param.lang));
});

export const workers = { getTnc } satisfies Workers<typeof CustomModuleActions>;
