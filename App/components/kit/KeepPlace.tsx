import { useIsFocused } from '@react-navigation/native';
import { Activity, type PropsWithChildren } from 'react';
import { Platform } from 'react-native';

/** A browser takes the room from a covered screen. A list that saw that would forget the shopper's place in it. */
export function KeepPlace({ children }: PropsWithChildren) {
  const isFocused = useIsFocused();
  return <Activity mode={Platform.OS === 'web' && !isFocused ? 'hidden' : 'visible'}>{children}</Activity>;
}
