/*
 * Shows two tabs, one with products to buy again and one with the wishlists, and opens on the one
 * that the route names. A tab's content is mounted when it is first selected and then stays
 * mounted behind the other, so switching back neither loads it anew nor loses its place.
 * `currentIndex` decides which layer is in front, and `openedTabs` which layers exist. Selecting a
 * tab also tags the screen for UXCam, while the item list event depends on the page gaining focus.
 */
import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import BuyItAgainProducts from '@/components/buy-it-again/BuyItAgainProducts';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Touchable } from '@/components/kit/Touchable';
import { CoverableLayer } from '@/components/popup/Overlays';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';
import { WISHLIST_NAME, WishlistProducts } from './WishlistProducts';

const buyItAgainList = { item_list_id: 'checkout_buy it again', item_list_name: 'checkout_buy it again' };
const boughtIds = {
  row: TestIds.viewBuyItAgainProduct,
  link: TestIds.btnBuyItAgainProduct,
  name: TestIds.txtCartBWishlistProductName,
};
/**
 * The order matters: the route's `index` counts from it, the content below treats 0 as the
 * products to buy again, and the visit report treats 1 as the wishlists.
 */
const tabs = [
  { title: 'wishlist.buyItAgain', tag: 'MY_CART_BUY_IT_AGAIN' },
  { title: 'wishlist.wishList', tag: 'MY_CART_MY_LIST' },
] as const;

/**
 * Products that the member has bought before, and their wishlists. Guests who open either from the cart get here after
 * the login.
 */
export default function MyList() {
  // Without params, the wishlists open.
  const { index = 1 } = useRoute<RouteProp<RouteParams, 'MyList'>>().params ?? {};
  // The route's index counts only when the page mounts. New params for a mounted page don't switch
  // the tab.
  const [currentIndex, setCurrentIndex] = useState(index);
  // Starts with just the first tab, so the other one does no work until it is selected.
  const [openedTabs, setOpenedTabs] = useState([index]);
  useEffect(() => {
    // An index outside `tabs` has no tag, and then none is set.
    const tag = tabs[currentIndex]?.tag;
    if (tag) UxcamService.setScreenTag(UxcamEventNames[tag]);
  }, [currentIndex]);
  const isFocused = useIsFocused();
  // Reported once per visit to the page, not each time the tab is selected.
  const reportVisit = useEffectEvent(() => {
    // A visit that begins on the other tab sends nothing, even if the shopper selects the
    // wishlists later.
    if (currentIndex === 1) FAEventLogger.sendFaPureViewItemListEvent(WISHLIST_NAME, WISHLIST_NAME);
  });
  // `reportVisit` sees the latest tab without being a dependency. If `currentIndex` were one, each
  // change of tab would count as a visit.
  useEffect(() => {
    if (isFocused) reportVisit();
  }, [isFocused]);
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('myAccount.myList')}
        extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />}
      />
      <View role="tablist" style={styles.bar}>
        {tabs.map(({ title }, index) => (
          <Touchable
            key={title}
            {...testID(TestIds.btnCartlistMylistTouchableOpacity5)}
            role="tab"
            aria-selected={index === currentIndex}
            pressedOpacity={1}
            onPress={() => {
              // This `index` is the tab's place in `tabs` and hides the route's index of the same
              // name.
              setCurrentIndex(index);
              // Repeated taps add duplicates, such as [1, 0, 1]. They do no harm, because the list
              // is only asked whether it includes a tab.
              setOpenedTabs((all) => [...all, index]);
            }}
            style={[styles.tab, index === currentIndex && styles.front]}
          >
            <Text maxFontSizeMultiplier={1.4} style={[styles.title, index === currentIndex && styles.frontTitle]}>
              {I18n.t(title)}
            </Text>
          </Touchable>
        ))}
      </View>
      <View style={styles.body}>
        {tabs.map(
          ({ title }, index) =>
            openedTabs.includes(index) && (
              <CoverableLayer
                key={title}
                isCovered={index !== currentIndex}
                style={[StyleSheet.absoluteFill, index !== currentIndex && styles.behind]}
              >
                {index === 0 ? (
                  <BuyItAgainProducts
                    list={buyItAgainList}
                    comeFrom="cartBuyAgainList"
                    countsViews={false}
                    countID={TestIds.txtCartBTotalItems}
                    ids={boughtIds}
                  />
                ) : (
                  <WishlistProducts />
                )}
              </CoverableLayer>
            ),
        )}
      </View>
    </View>
  );
}

/**
 * Each tab has a border of the same width, transparent unless selected, so the title doesn't move
 * when the colour changes. Both layers fill `body`, and `behind` puts the covered one underneath
 * and makes it invisible.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  bar: { height: 42, flexDirection: 'row', backgroundColor: palette.brand },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', borderBottomWidth: 4, borderColor: 'transparent' },
  front: { borderColor: palette.accent },
  title: { ...textStyles.subheading, ...font('Roboto-Bold'), color: palette.onDark },
  frontTitle: { color: palette.accent },
  body: { flex: 1, overflow: 'hidden' },
  // A hidden tab keeps its size, and therefore its scroll position.
  behind: { opacity: 0, zIndex: -1 },
});
