import { I18n } from '@/i18n';
import { dateFormat } from '@/utils/dates/dateFormat';

/** The day of a message, or "today". */
export function getInboxTime(postDate = '') {
  const day = dateFormat(postDate, 'yyyy-MM-DD');
  return day === dateFormat(undefined, 'yyyy-MM-DD') ? I18n.t('today') : day;
}
