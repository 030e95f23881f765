export * from './chatSagas';
export * from './languageSagas';
export * from './loginSagas';
export * from './logoutSagas';
export * from '../base/messageSagas';
export * from './relaySagas';
export * from './resumeSagas';
export * from './signUpSagas';
export * from './startUpSagas';
export * from './tokenSagas';

/** These do not run for every action side by side. */
export const modes = {
  getInitBuConfig: 'latest',
  changeLanguage: 'latest',
  getOmniChatUnreadMessage: 'latest',
  logout: 'first',
} as const;
