import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { FormField } from '@/services/forms/records';
import { asText, fieldValue } from '../values';

/** Labels and hints are message codes of the shop, keys of the app's own texts, or plain texts. */
export const textOf = (code = '') => MessageCatalog.getMessage(code) || I18n.textOf(code);

/** The field's value as a string, for its widget. */
export const textValueOf = (field: FormField) => asText(fieldValue(field));
