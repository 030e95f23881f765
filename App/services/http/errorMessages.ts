import { I18n } from '@/i18n';
import type { ServerMessage } from '@/services/base/records';
import { GENERAL_HYBRIS_ERR_MSG } from './HybrisErrorCodes';
import type { HybrisError } from './options';

type Text = 'message' | 'heading' | 'buttonText';

let serverMessages: readonly ServerMessage[] = [];
let builtInMessages: readonly ServerMessage[] = [];

/** The shop's texts contain line breaks as a backslash and an "n". */
const withLineBreaks = (text?: string) => text?.replaceAll('\\n', '\n');

/** Sets the shop's own texts for the commerce platform's error codes. */
export const setErrorMessageList = (entries: readonly ServerMessage[]) => {
  serverMessages = entries
    .filter(({ category }) => category?.toUpperCase().startsWith('HYBRIS'))
    .map(({ message, heading, buttonText, ...entry }) => ({
      ...entry,
      message: withLineBreaks(message),
      heading: withLineBreaks(heading),
      buttonText: withLineBreaks(buttonText),
    }));
};

/** Sets the fallback texts in the app's language, for error codes without a text from the shop. */
export const setLocalErrorMessageList = () => {
  builtInMessages = [
    {
      messageCode: GENERAL_HYBRIS_ERR_MSG,
      message: I18n.t('generalErrorMessage'),
      heading: I18n.t('generalErrorHeading'),
      buttonText: I18n.t('modalConfirm'),
    },
  ];
};

const findMessage = (code: unknown) =>
  [...serverMessages, ...builtInMessages].find(({ messageCode }) => messageCode === code);
const generalMessage = (text: Text) => findMessage(GENERAL_HYBRIS_ERR_MSG)?.[text] ?? '';

export const findHybrisErrorMessage = (code: unknown) => findMessage(code)?.message;

/** `codes` can be a comma-separated list; each code produces a line. */
export function mapHybrisErrorCodeToMessage(codes: string | number): string {
  let combinedCode = String(codes);
  const texts = combinedCode.split(',').map((code) => {
    const known = findHybrisErrorMessage(code);
    if (known || !combinedCode) return known;
    // For an unknown code, the general text is followed by the whole list, without its leading "E".
    combinedCode = combinedCode.replace(/^E/, '');
    return `${generalMessage('message')} ${combinedCode}`;
  });
  return texts.filter(Boolean).join('\n');
}

const textsOf = (codes: string | number, text: Text) =>
  String(codes)
    .split(',')
    .map((code) => findMessage(code)?.[text] || generalMessage(text))
    .join('\n');
export const mapHybrisErrorCodeToHeading = (codes: string | number) => textsOf(codes, 'heading');
export const mapHybrisErrorCodeToButtonText = (codes: string | number) => textsOf(codes, 'buttonText');

/** `code` is appended to the general text without a space, so it must include one. */
export function getHybrisK7ErrorMessage(errors: readonly HybrisError[] | undefined, code: string | number) {
  if (!errors) return `${generalMessage('message')}${code}`;
  const messages = errors.map(({ msgCode, message }) => {
    const known = msgCode && findHybrisErrorMessage(msgCode);
    return known || (message ?? '');
  });
  return messages.join('\n');
}
