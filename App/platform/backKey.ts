import { BackHandler } from 'react-native';

/** Tells of the device's back key, the newest listener first. The key goes on to the others unless it answers true. */
export function onBackKey(handle: () => boolean) {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle);
  return () => subscription.remove();
}
