import { BackHandler } from 'react-native';

type Handle = () => boolean;
let guard: (() => void) | undefined;
let watcher: (() => void) | undefined;

/** Tells of the device's back key, the newest listener first. The key goes on to the others unless it answers true. */
export function onBackKey(handle: Handle) {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    watcher?.();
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

/** Hears of the key before those who have a use for it, and may hear of one press several times. */
export function watchBackKey(hear: () => void) {
  watcher = hear;
  const leave = onBackKey(() => false);
  return () => {
    watcher = undefined;
    leave();
  };
}
