/*
 * Recognises the pages of two configurable chats and supplies the values that sign a member in to
 * the assistant or out of it. Flags, chat addresses and tokens are read at each call, so a changed
 * configuration or login counts from the next call on.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { toUrl } from '@/utils/links/url';

/**
 * "/zh-HK/talk" and "/en/talk" both become "/talk", while "/english" stays whole because a slash
 * must follow the language.
 */
const pathOf = ({ pathname }: URL) => pathname.replace(/^\/(zh-hk|en)(?=\/)/i, '');

/** Whether a URL is the chat's page, in any language. */
export function isSameOmnichatWebView(address?: unknown, chat?: unknown) {
  if (typeof address !== 'string' || typeof chat !== 'string' || !chat) return false;
  const pageUrl = toUrl(address);
  const chatUrl = toUrl(chat);
  // Without the comparison of origins, a foreign address that merely has the chat's URL in its
  // query would pass the next line.
  if (!pageUrl || !chatUrl || pageUrl.origin !== chatUrl.origin) return false;
  return address.includes(chat) || pathOf(pageUrl) === pathOf(chatUrl);
}

/** The AI assistant, which gets the member's tokens. */
export const isAiChat = (address: string) =>
  FeatureFlags.enableAIOmnichat() && isSameOmnichatWebView(address, FeatureFlags.getOmnichatUrl());

export const isSecondChat = (address: string) =>
  FeatureFlags.enableOmnichatNuvi() && isSameOmnichatWebView(address, FeatureFlags.getOmnichatUrlNuvi());

/** The tokens that let the assistant act for a member; undefined for a guest. */
export function chatTokens() {
  const { tokens } = AppStore.getState().base;
  const access = decryptToken(tokens?.access_token, tokens?.access_token_iv);
  const refresh = decryptToken(tokens?.refresh_token, tokens?.refresh_token_iv);
  // Half a pair of tokens counts as none.
  if (!access || !refresh) return undefined;
  const { CLIENT_ID } = OAuthClientConfig;
  return { 'app-access-token': access, 'app-refresh-token': refresh, 'app-client-id': CLIENT_ID };
}

/**
 * `localStorageScript` removes names whose value is null. `satisfies` stops compilation if these
 * keys and those of `chatTokens` differ.
 */
export const NO_TOKENS = {
  'app-access-token': null,
  'app-refresh-token': null,
  'app-client-id': null,
} satisfies Record<keyof NonNullable<ReturnType<typeof chatTokens>>, null>;
