import { useEffect } from 'react';
import { Text, View, type TextProps, type ViewProps } from 'react-native';
import { announce } from '@/platform/announce';

const pendingTexts: string[] = [];

/** Announces simultaneous alerts together, because a new announcement interrupts the previous one on phones. */
function useAnnouncement(text: string) {
  useEffect(() => {
    if (pendingTexts.push(text) === 1) queueMicrotask(() => announce(...pendingTexts.splice(0)));
  }, [text]);
}

/** An error message that screen readers announce when it appears or changes. */
export function LiveRegionText({ children, ...props }: TextProps & { children: string }) {
  useAnnouncement(children);
  return (
    <Text {...props} role="alert">
      {children}
    </Text>
  );
}

/** Like `LiveRegionText`, for more than one line. Phones announce `says`, and browsers the whole content. */
export function LiveRegionView({ says, ...props }: ViewProps & { says: string }) {
  useAnnouncement(says);
  return <View {...props} role="alert" />;
}
