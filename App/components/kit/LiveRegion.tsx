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

/** Like `LiveRegionText`, for more than one line. Phones read out `announcement`, and browsers the whole content. */
export function LiveRegionView({ announcement, ...props }: ViewProps & { announcement: string }) {
  useAnnouncement(announcement);
  return <View {...props} role="alert" />;
}
