/*
 * Draws an advertisement banner from the store, reports it to analytics and opens its link when
 * pressed. `displayAd` selects which of two advertisements is read, how the page is named in
 * analytics and how wide the banner is. A press records the page of origin in the store, reports
 * the selection and only then follows the link.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SCALE_MAX_WIDTH } from '@/components/theme';
import { handleFullScreenAdLink } from '@/navigation/links/DeepLinkRouter';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The page that it is on. */
  displayAd: 'MyAccount' | 'PDP';
  /**
   * Used only on a product page, where it is stored as the origin of the visit.
   */
  itemCode?: string;
}

/** Invites shoppers to sign up for the partner bank's card offer. */
export default function VopAd({ displayAd, itemCode = '' }: Props) {
  const isAccount = displayAd === 'MyAccount';
  const ad = useSelector(({ customModuleStore }: RootState) =>
    isAccount ? customModuleStore.myaccBannerAd : customModuleStore.pdpBannerAd,
  );
  // Has fallbacks for a missing advertisement, because hooks run before the component knows
  // whether there is anything to draw.
  const promotion = useMemo(
    () =>
      FAEventLogger.getGeneralItemListData('promotionBanner', {
        promotionName: ad?.title ?? 'not set',
        startDate: ad?.startDate ?? '',
        endDate: ad?.endDate ?? '',
        pageType: isAccount ? 'my account' : 'product',
        slotPosition: 'vopbanner',
        bannerPosition: 0,
      }),
    [ad, isAccount],
  );
  // The effect depends on these four values instead of the whole object, so a new object with the
  // same values isn't reported again.
  const { promotion_id, promotion_name, creative_slot, creative_name } = promotion;
  useEffect(
    () => FAEventLogger.sendFAViewPromotionEventlog([{ promotion_id, promotion_name, creative_slot, creative_name }]),
    [promotion_id, promotion_name, creative_slot, creative_name],
  );
  // Has to stay below the hooks, since React needs the same hooks in every render.
  if (!ad?.image) return null;
  const openOffer = () => {
    AppStore.dispatch(
      VopActions.setVopComeFrom(isAccount ? { page: 'Tab' } : { page: 'ProductDetail', porductCode: itemCode }),
    );
    FAEventLogger.sendSelectPromotionEventLog({
      promoId: promotion_id,
      promoName: promotion_name,
      creative_slot,
      creative_name,
    });
    // Comes last, so the origin is already in the store when the target opens.
    handleFullScreenAdLink(ad.ladingTarget);
  };
  return (
    <Touchable
      {...testID(TestIds.viewBopBanner)}
      role="link"
      accessibilityLabel={ad.title}
      onPress={openOffer}
      style={[styles.banner, isAccount && styles.asCard]}
    >
      <Image source={{ uri: ad.image }} resizeMode="contain" style={styles.picture} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // On tablets, a wider banner would be too tall.
  banner: { width: '95%', maxWidth: SCALE_MAX_WIDTH, alignSelf: 'center', marginVertical: 10 },
  asCard: { width: '100%', maxWidth: '100%', marginVertical: 0 },
  picture: { width: '100%', aspectRatio: 48 / 11, borderRadius: 15 },
});
