/*
 * Shows a heading with a back button above a scrollable picture whose address comes from the
 * message catalog. Where the button leads is up to the caller.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HowToImage } from '@/components/coupons/HowToImage';
import { ArrowBack } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { TestIds, testID } from '@/utils/testIds';

/** Explains in a separate sheet how to use a coupon. */
export function HowToUseSheet({ goBack }: { goBack: () => void }) {
  // If the catalog has no address, the sheet consists of the heading and the back button alone, so
  // the shopper can still leave it.
  const picture = MessageCatalog.getMessage('ECOUPON_HOW_TO_USE_IMAGE');
  return (
    <View style={styles.sheet}>
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {I18n.t('grabCoupon_howToUse')}
        </Text>
        <Touchable
          {...testID(TestIds.btnComponentHowtousesheetPressable1)}
          accessibilityLabel={I18n.t('accessibility_go_back_button')}
          visibleSize={24}
          onPress={goBack}
          style={styles.back}
        >
          <ArrowBack color={palette.text} />
        </Touchable>
      </View>
      <ScrollView>{!!picture && <HowToImage address={picture} />}</ScrollView>
    </View>
  );
}

/**
 * The back button lies outside the layout flow and ends at about 16 + 24 = 40. The padding of 56
 * keeps long titles clear of it, and being equal on both sides, it keeps them centred.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  header: { justifyContent: 'center', marginTop: 4, marginBottom: 16, paddingHorizontal: 56 },
  title: { ...textStyles.heading, textAlign: 'center' },
  back: { position: 'absolute', left: 16 },
});
