import { I18n } from '@/i18n';
import type { ServerMessage } from '@/services/base/records';
import { GENERAL_HYBRIS_ERR_MSG } from './HybrisErrorCodes';
import type { HybrisError } from './options';

type Text = 'message' | 'heading' | 'buttonText';

let fromServer: readonly ServerMessage[] = [];
let builtIn: readonly ServerMessage[] = [];

/** Takes the shop's own texts for the commerce platform's error codes. */
export const setErrorMessageList = (entries: readonly ServerMessage[]) =>
  void (fromServer = entries.filter(({ category }) => category?.toUpperCase().startsWith('HYBRIS')));

/** Installs, in the app's language, the texts used until the shop's own have arrived, or where one is missing. */
export const setLocalErrorMessageList = () =>
  void (builtIn = [
    {
      messageCode: GENERAL_HYBRIS_ERR_MSG,
      message: I18n.t('generalErrorMessage'),
      heading: I18n.t('generalErrorHeading'),
      buttonText: I18n.t('modalConfirm'),
    },
  ]);

const find = (code: unknown) => [...fromServer, ...builtIn].find(({ messageCode }) => messageCode === code);
const general = (text: Text) => find(GENERAL_HYBRIS_ERR_MSG)?.[text] ?? '';

export const findHybrisErrorMessage = (code: unknown) => find(code)?.message;

/** `codes` may be several, joined by commas; each gives a line. */
export function mapHybrisErrorCodeToMessage(codes: string | number): string {
  let whole = String(codes);
  const texts = whole.split(',').map((code) => {
    const known = findHybrisErrorMessage(code);
    if (known || !whole) return known;
    // An unknown code is shown as it came, but for the "E" that the first one starts with.
    whole = whole.replace(/^E/, '');
    return `${general('message')} ${whole}`;
  });
  return texts.filter(Boolean).join('\n');
}

const textsOf = (codes: string | number, text: Text) =>
  String(codes)
    .split(',')
    .map((code) => find(code)?.[text] || general(text))
    .join('\n');
export const mapHybrisErrorCodeToHeading = (codes: string | number) => textsOf(codes, 'heading');
export const mapHybrisErrorCodeToButtonText = (codes: string | number) => textsOf(codes, 'buttonText');

/** `code` comes right behind the general text, so it brings its own blank. */
export const getHybrisK7ErrorMessage = (errors: readonly HybrisError[] | undefined, code: string | number) =>
  errors
    ? errors.map(({ msgCode, message }) => (msgCode && findHybrisErrorMessage(msgCode)) || (message ?? '')).join('\n')
    : `${general('message')}${code}`;
