import { useEffect } from 'react';
import { Text, View, type TextProps, type ViewProps } from 'react-native';
import { announce } from '@/platform/announce';

const waiting: string[] = [];

/** Announces simultaneous alerts together, because a new announcement interrupts the previous one on phones. */
function useReadOut(text: string) {
  useEffect(() => {
    if (waiting.push(text) === 1) queueMicrotask(() => announce(...waiting.splice(0)));
  }, [text]);
}

/** An error message that screen readers announce when it appears or changes. */
export function LiveRegionText({ children, ...props }: TextProps & { children: string }) {
  useReadOut(children);
  return (
    <Text {...props} role="alert">
      {children}
    </Text>
  );
}

/** Like `LiveRegionText`, for more than one line. Phones announce `says`, and browsers the whole content. */
export function LiveRegionView({ says, ...props }: ViewProps & { says: string }) {
  useReadOut(says);
  return <View {...props} role="alert" />;
}
