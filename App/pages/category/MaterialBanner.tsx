import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NOT_SET } from '@/analytics/events/product';
import { callWhenMaterialFullScreenAdOnclick } from '@/analytics/events/promotions';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import type { MaterialBid } from '@/services/home/advertising';
import AppStore from '@/store/AppStore';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { TestIds, testID } from '@/utils/testIds';

type Creative = MaterialBid['adm'] & { startDate?: string; endDate?: string; ladingTarget?: string };

/** What reports call the advertisement; the address that counts its views names its plan. */
function promotionOf({ adm, pm }: MaterialBid) {
  const { startDate = '', endDate = '', ladingTarget, page_category, page_index } = (adm ?? {}) as Creative;
  const plan = pm?.[0]
    ?.split('&')
    .find((part) => part.startsWith('l='))
    ?.slice(2);
  const named = FAEventLogger.getGeneralItemListData('promotionBanner', {
    promotionName: plan,
    promotionId: plan,
    startDate,
    endDate,
    pageType: page_category,
    slotPosition: page_category,
    bannerPosition: page_index,
  });
  return {
    promotion_id: named.promotion_id || NOT_SET,
    promotion_name: named.promotion_name || NOT_SET,
    creative_slot: named.creative_slot,
    creative_name: named.creative_name || ladingTarget || NOT_SET,
  };
}

function countClick({ adm, cm }: MaterialBid) {
  const url = cm?.[0];
  const { materialToken } = AppStore.getState().base;
  if (url)
    callWhenMaterialFullScreenAdOnclick(
      url,
      materialToken,
      FAEventLogger.getVantroParams(url, adm?.page_category, adm?.page_index),
    );
}

interface Props {
  banner: MaterialBid;
  /** The express menu has no room for the picture. */
  isHidden: boolean;
}

/** An advertiser's picture above a part of the menu. */
export function MaterialBanner({ banner, isHidden }: Props) {
  const promotion = useMemo(() => promotionOf(banner), [banner]);
  useEffect(() => FAEventLogger.sendFAViewPromotionEventlog([promotion]), [promotion]);
  if (isHidden) return null;

  const { pic_urls: [picture] = [], title, landing_page } = banner.adm ?? {};
  const open = () => {
    FAEventLogger.sendSelectPromotionEventLog(promotion);
    countClick(banner);
    handleDeeplinkJump(landing_page);
  };
  return (
    <CustomTouchableOpacity
      {...testID(TestIds.btnMediaplatformMaterialbannerPressable1)}
      accessibilityLabel={title}
      onPress={open}
    >
      <Image source={{ uri: picture }} resizeMode="cover" style={styles.picture} />
    </CustomTouchableOpacity>
  );
}

const styles = StyleSheet.create({ picture: { width: '100%', aspectRatio: 5.511111111111111 } });
