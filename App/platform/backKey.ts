import { BackHandler } from 'react-native';

type Handle = () => boolean;
let guard: (() => void) | undefined;

/** Tells of the device's back key, the newest listener first. The key goes on to the others unless it answers true. */
export function onBackKey(handle: Handle) {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    if (!guard) return handle();
    guard();
    return true;
  });
  return () => subscription.remove();
}

/** For what lies over the screens: it has the key alone, also when a screen below begins to listen later. */
export function guardBackKey(handle: () => void) {
  guard = handle;
  const leave = onBackKey(() => false);
  return () => {
    guard = undefined;
    leave();
  };
}

/** Only browsers load the app anew with the steps that led through it. */
export const skipLostScreens = () => undefined;
