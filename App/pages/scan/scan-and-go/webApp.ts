import { base64, utf8 } from '@scure/base';
import { EnvConfig } from '@/config/EnvConfig';
import { isTrustedHost, toUrl } from '@/utils/links/url';
import { safeDecode } from '@/utils/text';

// The basket, its payment and the receipts are pages of the stores' own server. This file is the whole interface
// between those pages and the app.

const baseUrl = () => `${EnvConfig.SNG_BASE_URL}sng/`;
const startsWith = (address: string | undefined, start: string) =>
  isTrustedHost(address) && toUrl(address)?.href.startsWith(toUrl(start)?.href ?? ' ') === true;

/** Whether a URL is one of the stores' pages. The app exchanges messages with no others. */
export const isScanAndGoPage = (address?: string) => startsWith(address, baseUrl());
export const isStoreServer = (address?: string) => startsWith(address, EnvConfig.SNG_BASE_URL);

export type PageKind = 'INDEX' | 'BASKET' | 'ORDER' | 'ORDER_DETAILS';
export interface Visit {
  storeId: string;
  token: string;
  languageId: string;
  basketNumber?: string;
  /** Empties the basket of an earlier visit. */
  isNew?: boolean;
}

export function scanAndGoPageUrl(kind: PageKind, { storeId, token, languageId, basketNumber = '', isNew }: Visit) {
  const commonQuery = `token=${token}&langId=${languageId}`;
  const pages: Record<PageKind, string> = {
    INDEX: `index.html?storeid=${encodeURIComponent(storeId)}&${commonQuery}${isNew ? '&cleanBasket=Y' : ''}`,
    BASKET: `basket.html?${commonQuery}`,
    ORDER: `order.html?${commonQuery}`,
    ORDER_DETAILS: `order_details.html?basketNumber=${encodeURIComponent(basketNumber)}&${commonQuery}`,
  };
  return baseUrl() + pages[kind];
}

type Value = string | boolean | null;
/** Codes and names are outside input, and must remain strings in the script. */
const toScriptLiteral = (value: Value) =>
  typeof value === 'string'
    ? `'${JSON.stringify(value)
        .slice(1, -1)
        .replaceAll("'", String.raw`\'`)}'`
    : String(value);
const toScriptCall = (name: string, ...values: Value[]) => `${name}(${values.map(toScriptLiteral).join(', ')});`;

export const pageCalls = {
  addItem: (code: string, type: string) => toScriptCall('addItem', code, type),
  updateMemberNumber: (number: string, email: string) =>
    toScriptCall('updateMemberNumber', safeDecode(number), safeDecode(email)),
  checkStatus: () => toScriptCall('checkStatus'),
  getPaymentConfig: (...values: Value[]) => toScriptCall('getPaymentConfig', ...values),
  /** Without a result, the page requests it from its server. */
  updatePaymentResult: (result?: object) =>
    result
      ? toScriptCall('updatePaymentResult', base64.encode(utf8.decode(JSON.stringify(result))))
      : toScriptCall('updatePaymentResult'),
};

/** Runs a call, unless another page has loaded meanwhile. */
export const unlessPageChanged = (statement: string) =>
  `if (location.href.indexOf(${JSON.stringify(toUrl(baseUrl())?.href)}) === 0) { ${statement} }\ntrue;`;

export interface PageAnswer {
  isSuccess: boolean;
  message: string;
  /** The payment configuration, if it was requested. */
  params?: readonly { key: string; value: string }[];
}
const FAILURE: PageAnswer = { isSuccess: false, message: '' };
const isPair = (pair: unknown): pair is { key: string; value: string } =>
  typeof pair === 'object' &&
  pair !== null &&
  'key' in pair &&
  'value' in pair &&
  typeof pair.key === 'string' &&
  typeof pair.value === 'string';

/** Reads the answer in a page's message. Undefined if a non-empty message decodes to nothing. */
export function readPageAnswer(message: string): PageAnswer | undefined {
  try {
    const text = utf8.encode(base64.decode(message));
    if (!text && message) return undefined;
    // Only the payment configuration arrives as plain JSON.
    const record: unknown = JSON.parse(/^\s*[{[]/.test(text) ? text : decodeURIComponent(text));
    if (typeof record !== 'object' || record === null) return FAILURE;
    const { responseCode, message: reason, params } = record as Readonly<Record<string, unknown>>;
    return {
      // "", 0, "0" and "00" all mean success.
      isSuccess: Number(responseCode ?? 0) === 0,
      message: typeof reason === 'string' ? reason : '',
      ...(Array.isArray(params) && { params: params.filter(isPair) }),
    };
  } catch {
    return FAILURE;
  }
}

export type PageCommand =
  | { type: 'scan' | 'exit' | 'back' | 'backToIndex' }
  | { type: 'updateQty'; count: number }
  | { type: 'payment'; amount: number }
  | { type: 'error'; message: string }
  | { type: 'newView'; url: string };

/** Reads a page's request to the app. Invalid requests are ignored. */
export function readPageCommand(address: string): PageCommand | undefined {
  const [, commandName = '', argument = ''] = /^sag:\/\/([a-z]+)\/?(?:\?(.*))?$/is.exec(address) ?? [];
  const query = new URLSearchParams(argument);
  // Some browsers convert the command to lower case, as they do with hosts.
  switch (commandName.toLowerCase()) {
    case 'scan':
    case 'exit':
    case 'back':
      return { type: commandName.toLowerCase() as 'scan' | 'exit' | 'back' };
    case 'backtoindex':
      return { type: 'backToIndex' };
    case 'updateqty':
      if (argument && !/^\d{1,4}$/.test(argument)) return undefined;
      return { type: 'updateQty', count: Number(argument) };
    case 'payment': {
      const amount = (query.get('amount') ?? '').replaceAll(/,(?=\d{3}\b)/g, '');
      return /^\d{1,7}(\.\d+)?$/.test(amount) && Number(amount) > 0
        ? { type: 'payment', amount: Number(amount) }
        : undefined;
    }
    case 'error':
      return { type: 'error', message: query.get('message') ?? '' };
    case 'newview': {
      const url = safeDecode(query.get('url') ?? '');
      return /^(https?|mailto|tel):/i.test(url) ? { type: 'newView', url } : undefined;
    }
    default:
      return undefined;
  }
}
