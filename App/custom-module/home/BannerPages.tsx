import { Children, useContext, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { InViewContext } from '@/components/home/InViewContext';
import { PageSwiper } from '@/components/shell/PageSwiper';
import { palette } from '@/components/theme';

interface Props {
  /** One child per page. */
  children: ReactNode;
  /** Whether the pages may advance automatically. They only do so while they are visible. */
  isOn: boolean;
  /** Seconds until the next page. */
  interval: number;
  hasDots?: boolean;
  onIndexChanged?: (index: number) => void;
}

/** A carousel of banners, with pagination dots below its container. */
export function BannerPages({ children, isOn, interval, hasDots = true, onIndexChanged }: Props) {
  const isOnScreen = useContext(InViewContext);
  const wantsRest = useReducedMotion();
  const areSeveral = Children.count(children) > 1;
  return (
    <PageSwiper
      loop={areSeveral}
      autoplay={areSeveral && isOn && isOnScreen && !wantsRest}
      autoplayTimeout={interval}
      showsPagination={areSeveral && hasDots}
      dot={<View style={styles.dot} />}
      activeDot={<View style={[styles.dot, styles.active]} />}
      paginationStyle={styles.dots}
      onIndexChanged={onIndexChanged}
    >
      {children}
    </PageSwiper>
  );
}

const styles = StyleSheet.create({
  dots: { bottom: -15 },
  dot: { width: 8, height: 8, margin: 3, borderWidth: 1, borderColor: palette.faded, borderRadius: 4 },
  active: { backgroundColor: palette.faded },
});
