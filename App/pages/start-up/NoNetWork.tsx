import { useSelector } from 'react-redux';
import { IllustratedText } from '@/components/illustrations/IllustratedText';
import { NoticePage, NoticeText, NoticeTitle, NoticeButton } from '@/components/shell/NoticePage';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';

const MEMBERS: readonly unknown[] = ['cashleaf', 'userWsDTO'];

interface Props {
  netError?: boolean;
  tryAgain: () => void;
  qrCode: () => void;
  goBack?: () => void;
}

/** The offline page. Members can still open their card for the till. */
export function NoNetWork({ netError = false, tryAgain, qrCode, goBack }: Props) {
  const isMember = useSelector(({ base }: RootState) => MEMBERS.includes(base.profileInfo?.type));
  if (!netError) return null;
  return (
    <NoticePage
      footer={
        <>
          {isMember && <NoticeButton isQuiet label={I18n.t('startUp.net_bg_openQR')} onPress={qrCode} />}
          <NoticeButton label={I18n.t('startUp.net_bg_tryAgain')} onPress={tryAgain} />
          {goBack && <NoticeButton isQuiet label={I18n.t('accessibility_go_back_button')} onPress={goBack} />}
        </>
      }
    >
      <IllustratedText image={Images.noNetwork} size={[250, 250]}>
        <NoticeTitle>{I18n.t('startUp.net_bg_title')}</NoticeTitle>
        <NoticeText>{I18n.t('startUp.net_bg_desc')}</NoticeText>
      </IllustratedText>
    </NoticePage>
  );
}
