import { useEffect } from 'react';
import { Text, View, type TextProps, type ViewProps } from 'react-native';
import { announce } from '@/platform/announce';

const waiting: string[] = [];

/** Alerts that appear together are read out together, because a phone stops reading when a new one comes. */
function useReadOut(text: string) {
  useEffect(() => {
    if (waiting.push(text) === 1) queueMicrotask(() => announce(...waiting.splice(0)));
  }, [text]);
}

/** A line that says what is wrong. It is read out when it appears and when it changes. */
export function LiveRegionText({ children, ...props }: TextProps & { children: string }) {
  useReadOut(children);
  return (
    <Text {...props} role="alert">
      {children}
    </Text>
  );
}

/** The same for more than one line. Phones read out what it `says`, and browsers all of it. */
export function LiveRegionView({ says, ...props }: ViewProps & { says: string }) {
  useReadOut(says);
  return <View {...props} role="alert" />;
}
