import { useLayoutEffect, useRef, useState, type PropsWithChildren, type ReactNode } from 'react';
import { StyleSheet, View, type HostInstance } from 'react-native';
import { InViewContext } from '@/components/home/InViewContext';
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
      <InViewContext value={isShown}>{children}</InViewContext>
    </View>
  );
}

interface Props {
  /** The index of the visible page. */
  current: number;
  pages: readonly { key: string; render: () => ReactNode }[];
}

/** Shows one of several pages. Each is rendered on the first visit and then stays mounted, to keep its state. */
export function KeepAlivePages({ current, pages }: Props) {
  const [visited, setVisited] = useState<readonly number[]>([current]);
  if (!visited.includes(current)) setVisited([...visited, current]);
  return (
    <View style={styles.pager}>
      {pages.map(
        ({ key, render }, index) =>
          visited.includes(index) && (
            <Page key={key} isShown={index === current}>
              {render()}
            </Page>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  // Not `display: 'none'`: a view without a size loses its scroll position.
  hidden: { opacity: 0, zIndex: -1 },
});
