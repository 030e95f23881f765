import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { AdditionalOrderCountdown } from '@/components/orders/AdditionalOrderCountdown';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { addTo } from './useOrder';

interface Props {
  orderCode: string;
  /** Until when more can be added. */
  endDate: string;
  close: () => void;
}

/** Invites the shopper to add to the order before it is packed. */
export function AddMore({ orderCode, endDate, close }: Props) {
  const picture = useSelector(
    ({ customModuleStore }: RootState) =>
      customModuleStore.thankyouPageBannerAd.image ?? customModuleStore.sectionBannerAd?.image,
  );
  function open() {
    UxcamEvents.clickAdditionalOrderBanner('thankyoupage');
    addTo(orderCode);
  }
  return (
    <View {...testID(TestIds.additionalOrderViewBanner)} style={styles.banner}>
      <Touchable
        {...testID(TestIds.btnThankyouIndexPressable1)}
        accessibilityLabel={I18n.t('additionalOrder.banner')}
        onPress={open}
        style={styles.invitation}
      >
        {picture ? (
          <Image source={{ uri: picture }} style={styles.picture} />
        ) : (
          <Text style={styles.text}>{I18n.t('additionalOrder.banner')}</Text>
        )}
        <View style={picture ? styles.onPicture : styles.alone}>
          <AdditionalOrderCountdown endDate={endDate} onTimeUp={close} />
        </View>
      </Touchable>
      <Touchable
        {...testID(TestIds.additionalOrderButtonClose)}
        accessibilityLabel={I18n.t('close')}
        drawn={20}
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
  invitation: {
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: palette.accentTint,
  },
  picture: { width: '100%', aspectRatio: 355 / 64, borderRadius: 12 },
  onPicture: { position: 'absolute', top: '5%', left: '25%' },
  text: { ...textStyles.label, paddingTop: 12 },
  alone: { paddingBottom: 12 },
  close: { position: 'absolute', top: -8, right: -4 },
  icon: { width: 20, height: 20 },
});
