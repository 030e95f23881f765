import { useSelector } from 'react-redux';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { StartUpPage } from './StartUpPage';

const MEMBERS: readonly unknown[] = ['cashleaf', 'userWsDTO'];

interface Props {
  netError?: boolean;
  tryAgain: () => void;
  qrCode: () => void;
}

/** Members can still show their card at a till. */
export function NoNetWork({ netError = false, tryAgain, qrCode }: Props) {
  const isMember = useSelector(({ base }: RootState) => MEMBERS.includes(base.profileInfo?.type));
  if (!netError) return null;
  return (
    <StartUpPage
      title={I18n.t('startUp.net_bg_title')}
      text={I18n.t('startUp.net_bg_desc')}
      actions={[
        ...(isMember ? [{ label: I18n.t('startUp.net_bg_openQR'), onPress: qrCode }] : []),
        { label: I18n.t('startUp.net_bg_tryAgain'), onPress: tryAgain },
      ]}
    />
  );
}
