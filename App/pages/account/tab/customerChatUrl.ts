import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isEnglish } from '@/i18n';
import AppStore from '@/store/AppStore';
import { getChatId } from '@/utils/getChatId';

/** The chats are configured with their Chinese URLs. */
const inAppLanguage = (address: string) => (isEnglish() ? address.replace('/zh-hk/', '/en/') : address);

async function chatPage() {
  const assistant = FeatureFlags.enableAIOmnichat() && FeatureFlags.getOmnichatUrl();
  if (assistant) return inAppLanguage(assistant);
  const { OMNICHAT_CHAT_PAGE_URL, OMNICHAT_APP_KEY, OMNICHAT_SSO_KEY } = EnvConfig;
  const query = new URLSearchParams({
    embedded: '1',
    device: 'android',
    appkey: OMNICHAT_APP_KEY,
    ssokey: OMNICHAT_SSO_KEY,
    clientId: await getChatId(),
  });
  return `${OMNICHAT_CHAT_PAGE_URL}?${query}`;
}

/**
 * The URL of the customer chat. A chat that is switched on but has no URL yet is skipped. Without `enableOmnichatNuvi`,
 * the URL contains the member's name and contact details.
 */
export async function customerChatUrl() {
  const second = FeatureFlags.enableOmnichatNuvi() && FeatureFlags.getOmnichatUrlNuvi();
  if (second) return inAppLanguage(second);
  let url = await chatPage();
  const { name, loyaltyInformation, defaultAddress } = AppStore.getState().base.profileInfo ?? {};
  const member = {
    name,
    memberId: loyaltyInformation?.memberNumber,
    email: defaultAddress?.email,
    phone: defaultAddress?.mobileNumber,
  };
  for (const [key, value] of Object.entries(member))
    if (value) url += `${url.includes('?') ? '&' : '?'}${key}=${encodeURIComponent(value)}`;
  return url;
}
