import { useEffect, useRef, useState, type ComponentType } from 'react';
import { StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import Animated, { css, cubicBezier } from 'react-native-reanimated';
import { AnimatedImages } from '@/components/theme';
import { I18n } from '@/i18n';
import { createPullGesture, type PullPhase, type PullSettings } from './createPullGesture';
import { Image } from './image';
import { usePullTouches } from './pullTouches';

/** The loading indicator above a list that is being refreshed. */
export const PullRefreshHeader = () => (
  <View role="progressbar" aria-label={I18n.t('loading')} style={styles.band}>
    <Image source={AnimatedImages.list_loading} style={styles.picture} />
  </View>
);

interface Own extends PullSettings {
  viewHeight?: number;
  /** The refresh is over when this turns false, so it must do so after a failure too. */
  listLoading?: boolean;
}
/** Props for the inner scroll view, which the list has to pass on. */
interface Given {
  bounces?: boolean;
  scrollEventThrottle?: number;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

/** Adds pull-to-refresh to a scrolling list, on phones and in browsers. */
export function PullToRefresh<Props extends Given>(List: ComponentType<Props>) {
  return function Refreshable(props: Own & Omit<Props, keyof Given>) {
    const { viewHeight = 50, onRefresh, homeHeaderHeight, onScrollOffset, ...rest } = props;
    const { listLoading = false, configKey } = props;
    const [phase, show] = useState<PullPhase>('init');
    const [pullGesture] = useState(() => createPullGesture(show));
    const [gestureSettings] = useState<Given>(() => ({
      bounces: false,
      scrollEventThrottle: 16,
      onScroll: ({ nativeEvent }) => pullGesture.scroll(nativeEvent.contentOffset.y),
    }));
    const touchHandlers = usePullTouches(pullGesture);
    const wasLoading = useRef(false);

    useEffect(() => pullGesture.configure({ onRefresh, homeHeaderHeight, configKey, onScrollOffset }));
    useEffect(() => pullGesture.stop, [pullGesture]);
    useEffect(() => {
      if (wasLoading.current && !listLoading) pullGesture.loaded();
      wasLoading.current = listLoading;
    }, [pullGesture, listLoading]);

    const isShown = phase === 'pulling' || phase === 'refreshing';
    return (
      <View {...touchHandlers} style={styles.fill}>
        <Animated.View
          style={[fading.header, isShown ? { height: viewHeight, opacity: 1 } : { height: 0, opacity: 0 }]}
        >
          {isShown && <PullRefreshHeader />}
        </Animated.View>
        <List {...(rest as unknown as Props)} {...gestureSettings} />
      </View>
    );
  };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  band: { height: 40, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 62.5, height: 40 },
});
const fading = css.create({
  header: {
    overflow: 'hidden',
    transitionProperty: 'opacity',
    transitionDuration: 300,
    transitionTimingFunction: cubicBezier(0.33, 0, 0.67, 0.33),
  },
});
