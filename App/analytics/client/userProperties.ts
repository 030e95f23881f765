/*
 * Derives the user properties for analytics, crash reports and the click stream from the store.
 * rememberInitialUser must run first, because updateUserProperties does nothing until the initial
 * user is known. After that, each update compares the current login with that user and sends only
 * differences from the last report. clickStreamUser is independent of both and describes whoever
 * is in the store now.
 */
import { inLanguage } from '@/i18n';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { Crashlytics } from '@/platform/sdk/crashlytics';
import type { Profile } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import type { BaseState } from '@/store/base/slice';
import { checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import { md5 } from '@/utils/CryptoUtils';

export type UserSnapshot = Pick<BaseState, 'isLogin' | 'session' | 'profileInfo'>;

/**
 * An empty card number counts as none and becomes null.
 */
const cardNumberOf = (profile?: Profile) => profile?.loyaltyInformation?.cardNumber || null;

const NOBODY = { customer_id: null, emailmd5: null };
let starter: { uid?: string; character: string; customer_id: string | null; emailmd5: string | null } | undefined;

/**
 * Remembers the member who is logged in at startup. The user properties identify them until they log out or the app
 * closes.
 */
export function rememberInitialUser({ isLogin, session, profileInfo }: UserSnapshot) {
  const { uid, email } = profileInfo ?? {};
  const emailmd5 = typeof email === 'string' && email ? md5(email) : null;
  // Only the first call has an effect, even if nobody was logged in then. A member who logs in
  // later is therefore never taken for the initial one.
  starter ??= {
    character: isLogin && session ? inLanguage({ en: 'EN', zt: 'zh-hk' }, session.lang) : 'EN',
    ...(isLogin ? { uid, customer_id: cardNumberOf(profileInfo), emailmd5 } : NOBODY),
  };
}

const getLoginStatus = () => (AppStore.getState().base.isLogin ? 'authenticated_loyalty' : 'anonymous_unknown');

let reportedProperties = '';

/** Updates the user properties in analytics and crash reports, if they have changed. */
export async function updateUserProperties() {
  if (!starter) return;
  const { isLogin, profileInfo } = AppStore.getState().base;
  // A different member gets null for both fields, but the initial member gets them back after
  // logging in again.
  const { customer_id, emailmd5 } = isLogin && profileInfo?.uid === starter.uid ? starter : NOBODY;
  const userId = isLogin ? cardNumberOf(profileInfo) : null;
  const memberNumber = isLogin ? profileInfo?.loyaltyInformation?.memberNumber : undefined;
  // Card number of the initial member, otherwise the current member number, otherwise empty. With
  // card 7002 and number M7002, a member who logged in later is reported as M7002.
  const crashUserId = customer_id ?? (memberNumber || '');
  const basicType = isLogin ? 'cashleaf' : 'guest';
  const properties = {
    customer_id,
    customer_member_type: checkIsVipAccount(profileInfo) ? 'vip cashleaf' : basicType,
    character: starter.character,
    emailmd5,
    gaLoginStatus: getLoginStatus(),
  };
  const news = JSON.stringify([userId, crashUserId, properties]);
  if (news === reportedProperties) return;
  // Set before the calls are awaited, so that an update arriving meanwhile does not send the same
  // values twice.
  reportedProperties = news;
  try {
    await Promise.all([
      Crashlytics.setUserId(crashUserId),
      Crashlytics.setAttributes({ customer_id: customer_id ?? '' }),
      FirebaseAnalytics.setUserId(userId),
      FirebaseAnalytics.setUserProperties(properties),
    ]);
  } catch (error) {
    // Forgets the failed report, so the next update sends the values again even if they are
    // unchanged.
    reportedProperties = '';
    throw error;
  }
}

function memberStatus({ isLogin, profileInfo }: Pick<UserSnapshot, 'isLogin' | 'profileInfo'>) {
  // Comes before the VIP check, so a guest gets an empty type whatever the profile contains.
  if (!isLogin) return { customer_member_type: '', gaLoginStatus: 'anonymous_unknown' };
  return checkIsVipAccount(profileInfo)
    ? { customer_member_type: 'VIP', gaLoginStatus: 'authenticated_vip' }
    : { customer_member_type: 'Base', gaLoginStatus: 'authenticated_base' };
}

/** The click stream's user properties, always up to date. */
export function clickStreamUser() {
  const { isLogin, profileInfo } = AppStore.getState().base;
  return {
    customer_id: cardNumberOf(profileInfo),
    ...memberStatus({ isLogin, profileInfo }),
    character: inLanguage({ en: 'en', zt: 'zh-hk' }),
  };
}
