import { workers as chat } from './chatSagas';
import { workers as guest } from './guestSagas';
import { workers as language } from './languageSagas';
import { workers as login } from './loginSagas';
import { workers as logout } from './logoutSagas';
import { workers as relays } from './relaySagas';
import { workers as resume } from './resumeSagas';
import { workers as signUp } from './signUpSagas';
import { workers as startUp } from './startUp';
import { workers as startUpSteps } from './startUpSteps';
import { workers as tokens } from './tokenSagas';

export const workers = {
  ...chat,
  ...guest,
  ...language,
  ...login,
  ...logout,
  ...relays,
  ...resume,
  ...signUp,
  ...startUp,
  ...startUpSteps,
  ...tokens,
};

/** Workers that must not run several times at once. */
export const modes = {
  getInitBuConfig: 'latest',
  changeLanguage: 'latest',
  getOmniChatUnreadMessage: 'latest',
  logout: 'first',
  deleteAccount: 'first',
  zoduderiLinkUpCfCard: 'first',
} as const;
