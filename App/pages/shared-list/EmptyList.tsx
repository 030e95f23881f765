import { StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  disableBtn?: boolean;
  shopNow?: () => void;
}

/** Shown when a shared list has expired. */
export const EmptyList = ({ disableBtn, shopNow }: Props) => (
  <LiveRegionView announcement={I18n.t('cart$.youSharedListHasExpired')} style={styles.notice}>
    <Image source={Images.cartEmptyPlaceholder} style={styles.picture} />
    <Text style={styles.title}>{I18n.t('cart$.weAreSorry')}</Text>
    <Text style={styles.text}>{I18n.t('cart$.youSharedListHasExpired')}</Text>
    {!disableBtn && (
      <Touchable
        {...testID(TestIds.btnCartComponentsEmptylistTouchableOpacity1)}
        onPress={shopNow}
        style={styles.button}
      >
        <Text style={styles.label}>{I18n.t('cart$.shopNow')}</Text>
      </Touchable>
    )}
  </LiveRegionView>
);

const styles = StyleSheet.create({
  notice: { alignItems: 'center', paddingTop: 64, paddingBottom: 32, paddingHorizontal: 32 },
  picture: { width: 151, height: 94, marginBottom: 24 },
  title: { ...textStyles.title, color: palette.brand },
  text: {
    ...textStyles.body,
    marginTop: 8,
    textAlign: 'center',
  },
  button: {
    marginTop: 24,
    paddingVertical: 12,
    paddingHorizontal: 28,
    borderRadius: 24,
    backgroundColor: palette.brand,
  },
  label: textStyles.button,
});
