import { useIsFocused } from '@react-navigation/native';
import { Activity, type PropsWithChildren } from 'react';
import { Platform } from 'react-native';

/** Browsers give covered screens no size. A list that noticed this would lose its scroll position. */
export function KeepPlace({ children }: PropsWithChildren) {
  const isFocused = useIsFocused();
  return <Activity mode={Platform.OS === 'web' && !isFocused ? 'hidden' : 'visible'}>{children}</Activity>;
}
