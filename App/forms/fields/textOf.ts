import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';

/** Labels and hints are codes of the shop's messages, keys of the app's own texts, or texts already. */
export const textOf = (code = '') => MessageCatalog.getMessage(code) || I18n.textOf(code);
