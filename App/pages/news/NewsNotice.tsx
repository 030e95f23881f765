import { Notice } from '@/components/kit/Notice';
import { I18n } from '@/i18n';
import { Images } from '@/images';

export const EmptyNews = () => (
  <Notice image={Images.news} title={I18n.t('news.emptyTitle')} text={I18n.t('news.emptyDescription')} />
);
export const NoMatchingNews = () => <Notice image={Images.news} title={I18n.t('news.newsEmptyListText')} />;
export const FailedNews = ({ retry }: { retry: () => void }) => (
  <Notice
    image={Images.news}
    title={I18n.t('news.failedTitle')}
    text={I18n.t('news.failedDescription')}
    onPress={retry}
    label={I18n.t('tryAgain')}
  />
);
