import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { FormField } from '@/services/forms/records';
import { asText, fieldValue } from '../values';

/** Labels and hints are codes of the shop's messages, keys of the app's own texts, or texts already. */
export const textOf = (code = '') => MessageCatalog.getMessage(code) || I18n.textOf(code);

/** What a field holds, in the form that its widgets take. */
export const textValueOf = (field: FormField) => asText(fieldValue(field));
