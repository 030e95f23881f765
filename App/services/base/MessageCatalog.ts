import { I18n } from '@/i18n';
import { GENERAL_HYBRIS_ERR_MSG } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import type { ServerMessage } from './records';

type Text = 'message' | 'heading' | 'buttonText';
type List = 'appMsg' | 'errMsg' | 'promotionMsg';
type Code = string | number;

const findMessage = (list: List, code: Code) =>
  AppStore.getState().base[list]?.find(({ messageCode }) => String(messageCode) === String(code));

export const formatErrorMessageText = (text: string) => text.replaceAll('\\n', '\n');

/** If there is no text for a code, returns an empty string or, with `fallback`, the code itself. */
const lookup =
  (list: List, text: Text) =>
  (code: Code, fallback = false) => {
    const found = findMessage(list, code)?.[text];
    // Only the first line break: some of these texts are payment pages, whose scripts may contain others.
    if (found) return found.replace('\\n', '\n');
    return fallback ? String(code) : '';
  };

const WRONG_PASSWORD = 'Incorrect Password';
const errorLookup =
  (text: Text) =>
  (code: Code, fallback = false) => {
    const found = findMessage('errMsg', code)?.[text];
    if (found && code === WRONG_PASSWORD) return fallback ? found : '';
    if (found) return formatErrorMessageText(found);
    if (!fallback) return '';
    // On a first visit, the shop's texts may not have loaded.
    const general = getMessage(GENERAL_HYBRIS_ERR_MSG) || I18n.t('generalErrorMessage');
    return code === GENERAL_HYBRIS_ERR_MSG ? general : `${general} ${code}`;
  };

const getMessage = lookup('appMsg', 'message');

/** Looks up the shop's texts in the store by their codes. */
export const MessageCatalog = {
  getMessage,
  getHeader: lookup('appMsg', 'heading'),
  getButtonText: lookup('appMsg', 'buttonText'),
  getPromotionMessage: lookup('promotionMsg', 'message'),
  getErrorMessage: errorLookup('message'),
  getErrorHeading: errorLookup('heading'),
  getErrorButtonText: errorLookup('buttonText'),
  getHeaderAndMessage(code: Code, fallback = false) {
    const entry = findMessage('appMsg', code);
    if (!entry) return fallback ? String(code) : '';
    const { heading, message = '' } = entry;
    return heading && heading !== message ? `${heading}\n${message}` : message;
  },
  getAppErrorMessageByMessageCode: (code: Code): ServerMessage | undefined => findMessage('errMsg', code),
};
