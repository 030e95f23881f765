import { lazyComponent } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';

const lazyOptions = {
  name: 'member code',
  Waiting: () => null,
  Failed: ({ retry }: { retry: () => void }) => <NetErrorButton onPress={retry} />,
};

export const CashleafQrcode = lazyComponent(() => import('./CashleafQrcode'), lazyOptions);
export const MemberCard = lazyComponent(() => import('./MemberCard'), lazyOptions);

/** Members may have to show their code offline, so its script is loaded in advance. */
export const preloadMemberCode = () =>
  void Promise.all([CashleafQrcode.load?.(), MemberCard.load?.()]).catch(() => undefined);
