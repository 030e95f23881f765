import { I18n } from '@/i18n';
import { StartUpPage } from './StartUpPage';

interface Props {
  apiError?: boolean;
  tryAgain: () => void;
}

export const StartupApiError = ({ apiError = false, tryAgain }: Props) =>
  apiError && (
    <StartUpPage
      title={I18n.t('startUp.api_bg_title')}
      text={I18n.t('startUp.api_bg_desc')}
      actions={[{ label: I18n.t('startUp.api_bg_tryAgain'), onPress: tryAgain }]}
    />
  );
