import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { inLanguage, LANG } from '@/i18n';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';

/** The shop's longer texts. Only the home page loads them automatically, so other screens name those that they need. */
export function useStaticContent(...needed: readonly string[]) {
  const texts = useSelector(({ customModuleStore }: RootState) => customModuleStore.staticContent);
  const isComplete = needed.every((neededKey) => texts.some(({ key }) => key === neededKey));
  useEffect(() => {
    if (!isComplete) AppStore.dispatch(CustomModuleActions.getTnc({ lang: inLanguage(LANG) }));
  }, [isComplete]);
  return texts;
}
