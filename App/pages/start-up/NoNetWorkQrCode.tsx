import { useSelector } from 'react-redux';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { StartUpPage } from './StartUpPage';

export function NoNetWorkQrCode({ clickGoBack }: { clickGoBack: () => void }) {
  const number = useSelector(({ base }: RootState) => base.profileInfo?.loyaltyInformation?.memberNumber);
  return (
    <StartUpPage
      title={I18n.t('upgradeCF.cashleafCard')}
      text={`#${number ?? ''}`}
      actions={[{ label: I18n.t('cancel'), onPress: clickGoBack }]}
    />
  );
}
