import { I18n } from '@/i18n';
import { deviceTime } from '@/utils/dates/clock';
import { dateFormat } from '@/utils/dates/dateFormat';

/** The day of a message, or "today". */
export const getInboxTime = (postDate = '') =>
  postDate === deviceTime(undefined, 'YYYY-MM-DD') ? I18n.t('today') : dateFormat(postDate, 'yyyy-MM-DD');
