import { useIsFocused } from '@react-navigation/native';
import { Activity, type PropsWithChildren } from 'react';
import { Platform } from 'react-native';

/** Keeps a covered list from noticing that browsers give it no size: it would lose its scroll position. */
export function ScrollPositionKeeper({ children }: PropsWithChildren) {
  const isFocused = useIsFocused();
  return <Activity mode={Platform.OS === 'web' && !isFocused ? 'hidden' : 'visible'}>{children}</Activity>;
}
