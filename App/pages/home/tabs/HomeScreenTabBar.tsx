/*
 * Draws the header that lies over the home pages and swaps the tall tabs for the compact ones as
 * `showTabBarImage` changes. Both variants get the same tab props, so a press in either one
 * reaches the parent through `itemOnPress`. A link's code takes that path too, as if its tab had
 * been pressed. The scroll hint is handed to the tall tabs alone.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import Animated, { css } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import MainHeader from '@/components/header/MainHeader';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { TestIds, testID } from '@/utils/testIds';
import { COMPACT_HEADER_HEIGHT, TALL_HEADER_HEIGHT } from '../headerHeights';
import { CompactTabs } from './CompactTabs';
import { TallTabs, type TabsProps } from './TallTabs';

interface Props extends TabsProps {
  showTabBarImage: boolean;
  /** The page label of the tab that a link opens. */
  code?: string;
  triggerScrollAnim: boolean;
}

/** A constant, so that a tab change does not re-render it. */
const upperPart = (
  <>
    <HeaderBackground />
    <MainHeader hideBg comeFrom="homePage" />
  </>
);

/** The header with the home page's tabs, which becomes compact while a page is scrolled. */
export function HomeScreenTabBar({ showTabBarImage, code, triggerScrollAnim, ...tabs }: Props) {
  const { top } = useSafeAreaInsets();
  const { routes, itemOnPress } = tabs;

  const openCode = useEffectEvent((tabCode: string) => {
    // An unknown code gives -1, so the parent receives an undefined route and must cope with it.
    const index = routes.findIndex(({ pageLabelOrId }) => pageLabelOrId === tabCode);
    itemOnPress(routes[index], index);
  });
  useEffect(() => {
    if (code) openCode(code);
  }, [code]);

  // Takes the prop's first value, so later changes of it neither start nor end the hint. The line
  // below drops the hint for good once the header turns compact. Otherwise `TallTabs`, which
  // mounts anew when the header grows again, would replay it.
  const [hasHint, setHasHint] = useState(triggerScrollAnim);
  if (hasHint && !showTabBarImage) setHasHint(false);
  useEffect(() => {
    if (hasHint) AppStore.dispatch(BaseActions.setFirstAccessHomePage(false));
  }, [hasHint]);

  return (
    <Animated.View
      {...testID(TestIds.homeViewRenderTabbar)}
      style={[animatedStyles.header, { height: top + (showTabBarImage ? TALL_HEADER_HEIGHT : COMPACT_HEADER_HEIGHT) }]}
    >
      {upperPart}
      {showTabBarImage ? <TallTabs {...tabs} hasHint={hasHint} /> : <CompactTabs {...tabs} />}
    </Animated.View>
  );
}

const animatedStyles = css.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    overflow: 'hidden',
    transitionProperty: 'height',
    transitionDuration: 130,
  },
});
