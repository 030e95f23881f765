import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { TestIds, testID } from '@/utils/testIds';

/** Shown instead of the sale when it is over, or not available with the cart's delivery method. */
export const FlashSaleEndPanel = ({ isCC }: { isCC: boolean }) => (
  <View style={styles.panel}>
    <Text role="heading" style={styles.title}>
      {I18n.t(isCC ? 'promotion.homeDeliveryServiceOnly' : 'promotion.campaignEndLabel')}
    </Text>
    {isCC && <Text style={styles.text}>{I18n.t('promotion.updateHomeDelivery')}</Text>}
    <Image source={Images.bestGuy} style={styles.picture} />
    {isCC && (
      <Touchable
        {...testID(TestIds.btnFlashsaleIndexPressable1)}
        onPress={() => NavigationService.navigate('Delivery', { comeFrom: 'FlashSale' })}
        style={styles.button}
      >
        <Text style={styles.label}>{I18n.t('promotion.updateDeliveryMethodLabel')}</Text>
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  panel: { alignItems: 'center', padding: 24 },
  title: { ...textStyles.heading, textAlign: 'center' },
  text: {
    ...textStyles.body,
    marginTop: 6,
    textAlign: 'center',
    color: palette.quietText,
  },
  picture: { width: 260, height: 260, marginTop: 12 },
  button: {
    marginTop: 12,
    paddingVertical: 12,
    paddingHorizontal: 32,
    borderRadius: 24,
    backgroundColor: palette.brand,
  },
  label: textStyles.button,
});
