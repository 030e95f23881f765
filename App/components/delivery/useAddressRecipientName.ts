import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';

/** The recipient's name with their title, such as "Ms Siu Man Chan" or 陳 小文 女士. */
export function useAddressRecipientName(titleCode?: string, firstName?: string, lastName?: string) {
  const isChinese = useSelector(({ base }: RootState) => base.session?.lang === 'ZT');
  const title = useSelector(
    ({ account }: RootState) => account.userTitleFieldOptions?.find(({ id }) => id === titleCode)?.label,
  );
  return (isChinese ? [lastName, firstName, title] : [title, firstName, lastName]).filter(Boolean).join(' ');
}
