import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { CountdownType } from '@/components/orders/AdditionalOrderCountdown';
import { AdditionalOrderInvitation } from '@/components/orders/AdditionalOrderInvitation';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { openAdditionalProducts } from './useThankYouOrder';

interface Props {
  orderCode: string;
  /** Deadline for adding products. */
  endDate: string;
  close: () => void;
}

/** Invites the shopper to add to the order before it is packed. */
export function AddToOrderBanner({ orderCode, endDate, close }: Props) {
  const picture = useSelector(
    ({ customModuleStore }: RootState) =>
      customModuleStore.thankyouPageBannerAd.image ?? customModuleStore.sectionBannerAd?.image,
  );
  function openProducts() {
    UxcamEvents.clickAdditionalOrderBanner('thankyoupage');
    openAdditionalProducts(orderCode);
  }
  return (
    <View {...testID(TestIds.additionalOrderViewBanner)} style={styles.banner}>
      <Touchable
        {...testID(TestIds.btnThankyouIndexPressable1)}
        accessibilityLabel={I18n.t('additionalOrder.banner')}
        onPress={openProducts}
      >
        <AdditionalOrderInvitation
          image={picture}
          endDate={endDate}
          countDownType={CountdownType.TYPE_THREE}
          onTimeUp={close}
        />
      </Touchable>
      <Touchable
        {...testID(TestIds.additionalOrderButtonClose)}
        accessibilityLabel={I18n.t('close')}
        visibleSize={20}
        onPress={close}
        style={styles.close}
      >
        <Image source={Images.lightgreyClose} style={styles.icon} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { width: '100%', maxWidth: 480 },
  close: { position: 'absolute', top: -8, right: -4 },
  icon: { width: 20, height: 20 },
});
