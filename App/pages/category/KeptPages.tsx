import { useLayoutEffect, useRef, useState, type PropsWithChildren, type ReactNode } from 'react';
import { StyleSheet, View, type HostInstance } from 'react-native';
import { makeInert } from '@/platform/focus';

function Page({ isShown, children }: PropsWithChildren<{ isShown: boolean }>) {
  const view = useRef<HostInstance>(null);
  useLayoutEffect(() => (!isShown && view.current ? makeInert(view.current) : undefined), [isShown]);
  return (
    <View
      ref={view}
      aria-hidden={!isShown}
      pointerEvents={isShown ? 'auto' : 'none'}
      style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
    >
      {children}
    </View>
  );
}

interface Props {
  /** The place of the page in front. */
  current: number;
  pages: readonly { key: string; draw: () => ReactNode }[];
}

/** Pages of which one is seen. Each is drawn when it is first turned to, and then stays as the shopper left it. */
export function KeptPages({ current, pages }: Props) {
  const [visited, setVisited] = useState<readonly number[]>([current]);
  if (!visited.includes(current)) setVisited([...visited, current]);
  return (
    <View style={styles.pager}>
      {pages.map(
        ({ key, draw }, at) =>
          visited.includes(at) && (
            <Page key={key} isShown={at === current}>
              {draw()}
            </Page>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  // A view without a size would forget how far it was scrolled.
  hidden: { opacity: 0, zIndex: -1 },
});
